import type {
  AleaBet,
  BetRadarTicket,
  ElbetItem,
  ExefeedBet,
  ExefeedSelection,
  ExefeedTicket,
  LeapTicket,
  NSoftCopy,
  NSoftTicket,
} from './provider-records';

/** A formatted ticket of an external game. Its blocks contain the data of the whole ticket and of each bet. */
export interface FormattedTicket {
  readonly title?: string;
  readonly blocks: readonly (readonly TicketRow[])[];
}

export interface TicketRow {
  readonly label: string;
  readonly value: string;
  /** Shown as coloured marks after the value. */
  readonly colours?: readonly string[];
}

type TicketText =
  | 'global.away'
  | 'global.bet'
  | 'global.home'
  | 'global.odd'
  | 'l_transaction.BINGO.ticketDetails.ROUND_NUMBER'
  | 'max_withdraw_all'
  | 'nsoft7.ticket.amount'
  | 'nsoft7.ticket.barcode'
  | 'nsoft7.ticket.paymentDate'
  | 'nsoft7.ticket.status'
  | 'nsoft7.ticket.win'
  | 'nx_profile.info.ticket.match.combinations'
  | 'nx_tickets.preview.system'
  | 'payment.date'
  | 'play.date'
  | 'profile.alea.event'
  | 'profile.info.ticket.match.fix'
  | 'profile_t_history.total_stake'
  | 'ticket_details_game'
  | 'ticket_details_stake_per_combination'
  | 'ticket_details_stake_per_game'
  | 'ticket_status.eTicket.alea.type.0.name'
  | 'ticket_status.total_stake'
  | `bet_radar.title.${BetRadarTitle}`
  | `profile.alea.bet.${AleaPick}`
  | `profile.alea.color.${AleaColour}`;

/** Formats texts, times and amounts. */
export interface TicketFormatter {
  translate(key: TicketText): string;
  /** For keys that depend on the provider's data. Returns `fallback` if there is no such text. */
  name(key: string, fallback: string): string;
  time(value: string | number): string;
  decimal(value: number, decimals: number): string;
  readonly ccy: string;
}

type RawValue = string | number | null | undefined;

const ELBET_COLOURS = ['red', 'green', 'blue', 'purple', 'brown', 'yellow', 'orange', 'black'];
const ALEA_COLOURS = [
  'black',
  'red',
  'green',
  'blue',
  'purple',
  'brown',
  'yellow',
  'gray',
  'orange',
] as const;
type AleaColour = (typeof ALEA_COLOURS)[number];
type AleaPick = 'low' | 'high' | 'even' | 'odd';
const LOW_HIGH = ['low', 'high'] as const;
const EVEN_ODD = ['even', 'odd'] as const;
/** Meaning of the values "1" and "2", by game. */
const ALEA_PICKS: Readonly<Record<number, readonly [AleaPick, AleaPick]>> = {
  2: LOW_HIGH,
  3: EVEN_ODD,
  4: EVEN_ODD,
  5: LOW_HIGH,
};
const KENO = ['greek-keno', 'e-keno'];
/** Text keys of the titles, by product code. Two products have a different key. */
const BET_RADAR_TITLES = {
  vfwc: 'vfwc',
  vflm: 'vflm',
  vfcc: 'vfcc',
  vbl: 'vbl',
  vti: 'vti',
  vfb: 'vfb',
  vfel: 'vfel',
  vfec: 'vfec',
  vfnc: 'vfnc',
  vfas: 'vfas',
  vbi: 'vbi',
  vdr: 'vdk',
  vhc: 'vhk',
} as const;
type BetRadarTitle = (typeof BET_RADAR_TITLES)[keyof typeof BET_RADAR_TITLES];

export function formatElbetTickets(
  items: readonly ElbetItem[],
  game: string,
  formatter: TicketFormatter,
): FormattedTicket[] {
  const [first] = items;
  if (!first) return [];
  const { translate, time, decimal, ccy } = formatter;
  const bets = items.map((item) => {
    const amount = item.ItemAmount;
    return removeEmptyRows([
      row(
        `${translate('l_transaction.BINGO.ticketDetails.ROUND_NUMBER')}:`,
        `${item.ItemGameID ?? ''}/${item.tempID_Today ?? ''}`,
      ),
      elbetTip(item, game, formatter),
      amount != null &&
        amount !== first.TicketAmount &&
        row(`${translate('ticket_details_stake_per_game')}:`, `${decimal(amount, 3)} ${ccy}`),
    ]);
  });
  const head = removeEmptyRows([
    row(`${translate('nsoft7.ticket.barcode')}:`, first.TicketID),
    first.TicketLocalTime && row(`${translate('nsoft7.ticket.paymentDate')}:`, time(first.TicketLocalTime)),
    row(translate('ticket_status.total_stake'), `${decimal(first.TicketAmount ?? 0, 2)} ${ccy}`),
  ]);
  return [{ title: game, blocks: [head, ...bets] }];
}

/** The tip is either a list of numbers, or the type of the odds, described by a text and colours. */
function elbetTip(
  { OddType: type, Odd: odd, Numbers: numbers }: ElbetItem,
  game: string,
  { translate, name }: TicketFormatter,
): TicketRow | null {
  const label = `${translate('ticket_details_game')}:`;
  if (type === 1) {
    const list = numbers?.split('|').filter(Boolean).join(', ');
    return list ? row(label, list) : null;
  }
  if (!type || !odd) return null;
  const kind = `${game === 'LuckyGreek' ? 'luckyGreek_' : ''}${type}_${Math.floor(odd)}`;
  const colours = ELBET_COLOURS.filter((_, i) => numbers?.includes(String(i + 1)));
  return { ...row(label, name(`elbet_ticket_details_description_${kind}`, '')), colours };
}

export function formatAleaTickets(
  bets: readonly AleaBet[],
  title: string,
  { translate }: TicketFormatter,
): FormattedTicket[] {
  const valueOf = ({ GameID: game, Value: value, ValueDescription: description }: AleaBet): RawValue => {
    if (game === 0) return description;
    if (game === 1) {
      const nameOf = (code: string) => {
        const colour = code && ALEA_COLOURS[Number(code)];
        return colour ? translate(`profile.alea.color.${colour}`) : code;
      };
      return value?.split(',').map(nameOf).join(', ');
    }
    const pick = ALEA_PICKS[game ?? -1]?.[Number(value) - 1];
    return pick ? translate(`profile.alea.bet.${pick}`) : value;
  };
  const blocks = bets.map((bet) => [
    row(translate('profile.alea.event'), bet.Event),
    row(bet.Type ?? '', valueOf(bet)),
  ]);
  return [{ title, blocks }];
}

export function formatLeapTickets(
  { bets }: LeapTicket,
  title: string,
  { translate }: TicketFormatter,
): FormattedTicket[] {
  const blocks = bets?.map(({ gameDescription }) => {
    const [tipPart = '', odds] = gameDescription?.split('@') ?? [];
    const { time, teams, tip, type } = leapTip(tipPart.split(':'));
    return removeEmptyRows([
      time && row(`${translate('play.date')}:`, time),
      teams && row(`${translate('global.home')}-${translate('global.away')}:`, teams),
      tip && row(`${translate('ticket_details_game')}:`, [tip, type].filter(Boolean).join(' ')),
      odds && row(`${translate('global.odd')}:`, odds),
    ]);
  });
  return [{ title, blocks: blocks ?? [] }];
}

export function formatBetRadarTickets(
  { productType }: BetRadarTicket,
  { translate }: TicketFormatter,
): FormattedTicket[] {
  const titles: Readonly<Partial<Record<string, BetRadarTitle>>> = BET_RADAR_TITLES;
  const title = titles[productType?.toLowerCase() ?? ''];
  return title ? [{ title: translate(`bet_radar.title.${title}`), blocks: [] }] : [];
}

export function formatExefeedTickets(
  ticket: ExefeedTicket,
  game: string,
  { translate }: TicketFormatter,
): FormattedTicket[] {
  const info = ticket.ticketInfo ?? {};
  const ccy = info.ccy ?? '';
  const line = (key: TicketText, value: RawValue) => hasValue(value) && row(`${translate(key)}:`, value);
  const money = (key: TicketText, value: RawValue) => hasValue(value) && line(key, `${value} ${ccy}`);

  const selection = (pick: ExefeedSelection, index: number) => {
    const { market_code: market, band, selection_code: code, odd, amount } = pick;
    const parts = [
      hasValue(market) && (hasValue(band) ? `${market} - ${band};` : String(market)),
      hasValue(code) && `${code};`,
      hasValue(odd) && `${translate('global.odd')} ${odd};`,
      hasValue(amount) && `${translate('nsoft7.ticket.amount')}: ${amount} ${ccy};`,
    ];
    return row(`${translate('global.bet')} ${index + 1}:`, parts.filter(Boolean).join('\n'));
  };
  const keno = (bet: ExefeedBet, index: number) => [
    row(`${translate('global.bet')} ${index + 1}:`, ''),
    line('ticket_status.eTicket.alea.type.0.name', bet.selectedNumbers),
    line('profile.info.ticket.match.fix', bet.fixes),
    line('nx_tickets.preview.system', bet.systems),
    line('nx_profile.info.ticket.match.combinations', bet.number_of_combinations),
    line('ticket_details_stake_per_combination', bet.stake_per_combination),
  ];
  const head = removeEmptyRows([
    line('nsoft7.ticket.status', info.status),
    hasValue(info.ticket_id) && line('nsoft7.ticket.barcode', info.ticket_code),
    line('nsoft7.ticket.paymentDate', info.created),
    money('profile_t_history.total_stake', info.amount),
    money('max_withdraw_all', info.max_payout),
    money('nsoft7.ticket.win', info.payout),
  ]);
  const bets = (ticket.bets ?? []).map((bet, index) =>
    removeEmptyRows([
      line('l_transaction.BINGO.ticketDetails.ROUND_NUMBER', bet.round),
      line('payment.date', bet.kot),
      ...(KENO.includes(game) ? keno(bet, index) : (bet.selections ?? []).map(selection)),
    ]),
  );
  return [{ title: String(info.application ?? '').toUpperCase(), blocks: [head, ...bets] }];
}

export function formatNSoftTickets(
  response: readonly NSoftTicket[] | NSoftCopy,
  formatter: TicketFormatter,
): FormattedTicket[] {
  const { translate, name, time, ccy } = formatter;
  return ticketsOf(response).map((ticket) => ({
    title: ticket.product ?? '',
    blocks: [
      removeEmptyRows([
        ticket.status &&
          row(
            translate('nsoft7.ticket.status'),
            name(`nsoft7.ticket.status.${ticket.status}`, ticket.status),
          ),
        row(translate('nsoft7.ticket.barcode'), ticket.barcode),
        hasValue(ticket.paymentDate) && row(translate('nsoft7.ticket.paymentDate'), time(ticket.paymentDate)),
        hasValue(ticket.payment) && row(translate('nsoft7.ticket.amount'), `${ticket.payment} ${ccy}`),
        ticket.payoutAmount && row(translate('nsoft7.ticket.win'), `${ticket.payoutAmount} ${ccy}`),
        ...(ticket.bets ?? []).map(({ type, value }) => row(type ?? '', value)),
      ]),
    ],
  }));
}

/** The platform's copy contains a single ticket, with other field names. */
function ticketsOf(response: readonly NSoftTicket[] | NSoftCopy): readonly NSoftTicket[] {
  if (!('message' in response)) {
    return response.map((ticket) => {
      const { paymentDate } = ticket;
      return typeof paymentDate === 'string'
        ? { ...ticket, paymentDate: paymentDate.replaceAll('-', '/') }
        : ticket;
    });
  }
  const { status, barcode, createdAt, bets } = response.message;
  return [{ status: status?.value, barcode, paymentDate: createdAt, bets }];
}

/** Takes the parts of "HH:mm:teams:tip:type", of which some may be missing. The time itself contains a colon. */
function leapTip(parts: readonly string[]): Partial<Record<'time' | 'teams' | 'tip' | 'type', string>> {
  const time = parts.slice(0, 2).join(':');
  switch (parts.length) {
    case 1:
    case 2:
      return { tip: parts[0], type: parts[1] };
    case 4:
      return { time, tip: parts[2], type: parts[3] };
    case 5:
      return { time, teams: parts[2], tip: parts[3], type: parts[4] };
    default:
      return {};
  }
}

const row = (label: string, value: RawValue): TicketRow => ({ label, value: String(value ?? '') });

const hasValue = <T extends RawValue>(value: T): value is NonNullable<T> => value != null && value !== '';

const removeEmptyRows = (rows: readonly (TicketRow | false | 0 | '' | null | undefined)[]): TicketRow[] =>
  rows.filter((row) => !!row);
