import type { Transaction } from '../accounts/transaction.ts';
import { type Random, seededRandom, pick, shuffled } from '../offer/seeded-random.ts';

/** A game provider that stores its tickets itself, and the details that it returns for a ticket. */
interface ExternalGames {
  /** Category of the provider's games. Without it, clients show the provider's code. */
  readonly subType?: string;
  readonly games: readonly (readonly [application: string, name?: string])[];
  readonly ticket?: (dice: Random, stake: Transaction, ccy: string) => unknown;
}

const randomInteger = (dice: Random, min: number, max: number) => min + Math.floor((max - min + 1) * dice());
const time = (dice: Random) => `${randomInteger(dice, 10, 22)}:${randomInteger(dice, 10, 59)}`;
const randomNumbers = (dice: Random, count: number, max: number) =>
  shuffled(
    Array.from({ length: max }, (_, i) => i + 1),
    dice,
  )
    .slice(0, count)
    .sort((a, b) => a - b);
const TEAMS = ['Omorika', 'Vihor', 'Kometa', 'Galeb', 'Jelen', 'Soko'];
const ALEA_VALUES: readonly ((dice: Random) => string)[] = [
  () => '',
  (dice) => randomNumbers(dice, 3, 8).join(','),
  ...Array.from({ length: 4 }, () => (dice: Random) => String(randomInteger(dice, 1, 2))),
];
const VIRTUAL_SPORTS = ['VFLM', 'VTI', 'VDR', 'VHC', 'VBL'];

export const EXTERNAL_GAMES: Readonly<Record<string, ExternalGames>> = {
  NS7: { subType: 'VIRTUAL', games: [['LuckySix']] },
  ALEA: {
    subType: 'VIRTUAL',
    games: [['colour-wheel', 'Točak boja']],
    ticket: (dice) =>
      ALEA_VALUES.slice(0, randomInteger(dice, 2, ALEA_VALUES.length)).map((valueOf, GameID) => ({
        Event: randomInteger(dice, 1000, 9999),
        GameID,
        Type: `Bet ${GameID + 1}`,
        Value: valueOf(dice),
        ValueDescription: randomNumbers(dice, 4, 36).join(', '),
      })),
  },
  ELBET: {
    games: [['LuckyGreek'], ['ColourDraw'], ['Rocketman']],
    ticket: (dice, { application, externalTicketId, transactionDate, amount }) => {
      const common = {
        TicketID: externalTicketId,
        TicketLocalTime: transactionDate,
        TicketAmount: amount,
        ItemAmount: amount / 2,
        tempID_Today: randomInteger(dice, 1, 288),
      };
      const named = application === 'LuckyGreek' ? { OddType: 3, Odd: 2.9 } : { OddType: 2, Odd: 3.5 };
      return [
        {
          ...common,
          ItemGameID: 7001,
          OddType: 1,
          Odd: 5,
          Numbers: `${randomNumbers(dice, 5, 80).join('|')}|`,
        },
        { ...common, ItemGameID: 7002, ...named, Numbers: randomNumbers(dice, 3, 8).join('') },
      ];
    },
  },
  LEAP: {
    subType: 'VIRTUAL',
    games: [['Instant football']],
    ticket: (dice, { amount }) => {
      const bets = Array.from({ length: randomInteger(dice, 1, 3) }, () => {
        const [home, away] = shuffled(TEAMS, dice);
        const gameDescription = `${time(dice)}:${home} - ${away}:${randomInteger(dice, 1, 2)}:1X2@${(1.2 + 3 * dice()).toFixed(2)}`;
        return { gameDescription };
      });
      return { amount, bets };
    },
  },
  BET_RADAR: {
    subType: 'VIRTUAL',
    games: [['virtual-sports', 'Virtuelni sport']],
    ticket: (dice) => ({ productType: pick(VIRTUAL_SPORTS, dice) }),
  },
  EXEFEED: {
    subType: 'VIRTUAL',
    games: [['greek-keno'], ['dog-races']],
    ticket: (dice, { application, externalTicketId, transactionDate, amount }, ccy) => {
      const keno = {
        selectedNumbers: randomNumbers(dice, 6, 80).join(', '),
        systems: '3/6',
        number_of_combinations: 20,
        stake_per_combination: amount / 20,
      };
      const selections = [
        { market_code: 'WINNER', selection_code: String(randomInteger(dice, 1, 6)), odd: 4.2, amount },
        { market_code: 'TOTAL', band: '3.5', selection_code: 'OVER', odd: 1.85, amount },
      ];
      const bet = { round: randomInteger(dice, 1000, 9999), kot: time(dice) };
      return {
        ticketInfo: {
          application,
          status: 'PAID',
          ticket_id: externalTicketId,
          ticket_code: `EX${externalTicketId}`,
          created: new Date(transactionDate).toLocaleString('de', {
            dateStyle: 'medium',
            timeStyle: 'short',
          }),
          amount,
          max_payout: 40 * amount,
          payout: null,
          ccy,
        },
        bets: [{ ...bet, ...(application === 'greek-keno' ? keno : { selections }) }],
      };
    },
  },
  ODDIN: { subType: 'ESPORTS', games: [['esports']] },
  PINPOKER: { subType: 'POKER', games: [['poker']] },
};

/** Returns the provider's details of a ticket, which are the same for every request. */
export function externalTicketDetails(stake: Transaction, ccy: string): unknown {
  const dice = seededRandom('outside-ticket', stake.externalTicketId!);
  return EXTERNAL_GAMES[stake.provider!]?.ticket?.(dice, stake, ccy) ?? null;
}
