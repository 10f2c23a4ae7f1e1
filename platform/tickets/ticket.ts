import type { Account } from '../accounts/accounts.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Market } from '../offer/markets/market.ts';

/** What has come of a tip. */
export const RESULTS = { UNDECIDED: 0, WON: 1, CANCELLED: 2, LOST: -1 } as const;
export type TipResult = (typeof RESULTS)[keyof typeof RESULTS];

export interface TicketTip {
  readonly market: Market;
  /** Its place among the tips of the market. */
  readonly place: number;
  readonly specialValue: string;
  readonly isLive: boolean;
  readonly betPickGroupId: number | null;
  readonly odd: number;
  result: TipResult;
}

export interface TicketMatch {
  readonly match: Fixture;
  readonly tips: readonly TicketTip[];
}

export interface TicketSystem {
  /** So many of the matches must come in; of several numbers each makes combinations of its own. */
  readonly hits: readonly number[];
  readonly matches: readonly TicketMatch[];
}

/** What is staked on what. */
export interface Terms {
  readonly stake: number;
  readonly systems: readonly TicketSystem[];
}

export type TicketState =
  /** An express ticket that nobody has paid at a shop yet. */
  | 'unpaid'
  /** The operator looks at it. */
  | 'waiting'
  /** The operator offers other terms. */
  | 'proposed'
  | 'refused'
  | 'open'
  | 'won'
  | 'lost'
  | 'cashed-out';

/** Where the operator's decision stands, in the numbers by which clients know it. */
export interface Authorisation {
  readonly authStatusType: 0 | 1 | 5 | 6;
  readonly authTicketStatus: 0 | 1 | 2;
  /** The player himself has refused the operator's terms. */
  readonly approvedByIUser?: boolean;
  readonly proposal?: Terms;
  /** Until when the player can take them. */
  readonly until?: number;
}

export interface Ticket {
  readonly uuid: string;
  /** Printed on the ticket; with the PIN anybody can look it up. */
  readonly code: string;
  readonly pin: string;
  /** Nobody is known to own an express ticket. */
  readonly owner: Account | null;
  /** What the stake was taken from. */
  readonly paidFrom: 'balance' | 'freebet' | 'gift' | 'shop';
  readonly giftUuid?: string | null;
  readonly playedAt: number;
  readonly played: Terms;
  /** What holds now: the operator may have changed what was played. */
  terms: Terms;
  state: TicketState;
  /** Only when the operator was asked. */
  authorisation?: Authorisation;
  /** What it has won, or was bought back for; the tax is still in it. */
  win: number;
  tax: number;
  /** Where clients are told more than the state says: 2 won, 3 ready for payout, 5 cancelled, 6 refused. */
  readonly presentedAs?: 2 | 3 | 5 | 6;
  readonly isBetBuilder?: boolean;
  /** Who was logged in when the express ticket was made. */
  readonly madeBy?: Account | null;
}

export const matchesOf = ({ systems }: Terms) => systems.flatMap(({ matches }) => matches);
export const tipsOf = (terms: Terms) => matchesOf(terms).flatMap(({ tips }) => tips);

/** Whether the ticket counts as played: its stake is the operator's. */
export const isPlayed = ({ state }: Ticket) => !['unpaid', 'waiting', 'proposed', 'refused'].includes(state);
