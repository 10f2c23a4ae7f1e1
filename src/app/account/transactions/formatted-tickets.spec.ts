import { expect, it } from 'vitest';
import {
  type FormattedTicket,
  type TicketFormatter,
  formatAleaTickets,
  formatBetRadarTickets,
  formatElbetTickets,
  formatExefeedTickets,
  formatLeapTickets,
  formatNSoftTickets,
} from './formatted-tickets';

const FORMATTER: TicketFormatter = {
  translate: (key) => key.split('.').at(-1)!,
  name: (key) => key,
  time: (value) => `at ${value}`,
  decimal: (value, decimals) => value.toFixed(decimals),
  ccy: 'RSD',
};

const written = (tickets: readonly FormattedTicket[]) =>
  tickets.flatMap(({ title, blocks }) => [
    title,
    ...blocks.flat().map(({ label, value, colours }) => [label, value, ...(colours ?? [])].join(' ')),
  ]);

it('formats an ELBET ticket with its numbers, or with the meaning of its odds', () => {
  const common = { TicketID: 7, TicketLocalTime: 't', TicketAmount: 40, ItemGameID: 1, tempID_Today: 2 };
  const items = [
    { ...common, OddType: 1, Odd: 3, Numbers: '5|12|33|', ItemAmount: 40 },
    { ...common, OddType: 3, Odd: 2.9, Numbers: '18', ItemAmount: 20 },
  ];
  expect(written(formatElbetTickets(items, 'LuckyGreek', FORMATTER))).toEqual([
    'LuckyGreek',
    'barcode: 7',
    'paymentDate: at t',
    'total_stake 40.00 RSD',
    'ROUND_NUMBER: 1/2',
    'ticket_details_game: 5, 12, 33',
    'ROUND_NUMBER: 1/2',
    'ticket_details_game: elbet_ticket_details_description_luckyGreek_3_2 red black',
    'ticket_details_stake_per_game: 20.000 RSD',
  ]);
  expect(formatElbetTickets([], 'LuckyGreek', FORMATTER)).toEqual([]);
});

it.each([
  [0, 'x', 'as described'],
  [1, '0,1,9', 'black, red, 9'],
  [1, '', ''],
  [2, '2', 'high'],
  [3, '2', 'odd'],
  [5, '1', 'low'],
  [5, '3', '3'],
])('ALEA: in game %i, the value "%s" is shown as "%s"', (GameID, Value, text) => {
  const bet = { Event: 8, GameID, Type: 'T', Value, ValueDescription: 'as described' };
  expect(written(formatAleaTickets([bet], 'Wheel', FORMATTER))).toEqual(['Wheel', 'event 8', `T ${text}`]);
});

it.each([
  ['18:30:A - B:1:Winner@2.10', ['date: 18:30', 'home-away: A - B', 'game: 1 Winner', 'odd: 2.10']],
  ['18:30:1:Winner', ['date: 18:30', 'game: 1 Winner']],
  ['1:Winner@2@3', ['game: 1 Winner', 'odd: 2']],
  ['1', ['game: 1']],
  ['a:b:c@2', ['odd: 2']],
])('LEAP: parses the bet "%s"', (gameDescription, rows) => {
  const tickets = formatLeapTickets({ bets: [{ gameDescription }] }, 'Instant', FORMATTER);
  expect(written(tickets).map((text) => text!.replace('ticket_details_', ''))).toEqual(['Instant', ...rows]);
});

it.each([
  ['VFLM', ['vflm']],
  ['VDR', ['vdk']],
  ['VXX', []],
])('BetRadar: the product %s has the title %j', (productType, titles) => {
  expect(written(formatBetRadarTickets({ productType }, FORMATTER))).toEqual(titles);
});

it('formats an EXEFEED ticket without its missing values, and keno in its own way', () => {
  const ticketInfo = { application: 'keno', ticket_code: 'E1', ticket_id: '', amount: 20, ccy: 'RSD' };
  const bets = [
    {
      round: 5,
      selectedNumbers: '1, 2',
      selections: [{ market_code: 'M', band: '3.5', odd: 1.9, amount: 20 }],
    },
  ];
  const draw = (game: string) => written(formatExefeedTickets({ ticketInfo, bets }, game, FORMATTER));
  const head = ['KENO', 'total_stake: 20 RSD', 'ROUND_NUMBER: 5'];
  expect(draw('e-keno')).toEqual([...head, 'bet 1: ', 'name: 1, 2']);
  expect(draw('dogs')).toEqual([...head, 'bet 1: M - 3.5;\nodd 1.9;\namount: 20 RSD;']);
});

it('formats NSoft tickets and the copies of the platform in the same way', () => {
  const bets = [{ type: '6/6', value: '1, 2' }];
  const ticket = {
    product: 'Six',
    status: 'lost',
    barcode: '9',
    paymentDate: '2026-05-01 10:00',
    payment: 20,
    bets,
  };
  const rows = ['status nsoft7.ticket.status.lost', 'barcode 9', 'paymentDate at 2026/05/01 10:00'];
  expect(written(formatNSoftTickets([ticket], FORMATTER))).toEqual([
    'Six',
    ...rows,
    'amount 20 RSD',
    '6/6 1, 2',
  ]);

  const native = {
    pstatus: -1,
    status: { value: 'lost' },
    externalCode: '9',
    payinTime: 7,
    ticketDetails: '',
  };
  const message = { ...native, barcode: '9', createdAt: 7, bets: [{ name: 'n', ...bets[0]! }] };
  const copy = written(formatNSoftTickets({ message }, FORMATTER)).slice(1);
  expect(copy).toEqual([rows[0], rows[1], 'paymentDate at 7', '6/6 1, 2']);
});
