import type { Account } from '../accounts/accounts.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Market } from '../offer/markets/market.ts';

/** Results of a tip. */
export const RESULTS = { UNDECIDED: 0, WON: 1, CANCELLED: 2, LOST: -1 } as const;
export type TipResult = (typeof RESULTS)[keyof typeof RESULTS];

export interface TicketTip {
  readonly market: Market;
  /** Index of the tip within the market. */
  readonly tipIndex: number;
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
  /** Number of matches that have to win. With several numbers, there are combinations for each. */
  readonly hits: readonly number[];
  readonly matches: readonly TicketMatch[];
}

/** The stake and the bets. */
export interface Terms {
  readonly stake: number;
  readonly systems: readonly TicketSystem[];
}

export type TicketState =
  /** Express ticket that hasn't been paid in a shop yet. */
  | 'unpaid'
  /** Waits for the operator's approval. */
  | 'waiting'
  /** The operator has offered other terms. */
  | 'proposed'
  | 'refused'
  | 'open'
  | 'won'
  | 'lost'
  | 'cashed-out';

/** State of the operator's approval, in the codes that clients use. */
export interface Authorisation {
  readonly authStatusType: 0 | 1 | 5 | 6;
  readonly authTicketStatus: 0 | 1 | 2;
  /** The user has rejected the operator's terms. */
  readonly approvedByIUser?: boolean;
  readonly proposal?: Terms;
  /** Time until which the user can accept the proposal. */
  readonly until?: number;
}

export interface Ticket {
  readonly uuid: string;
  /** Printed on the ticket. Anyone can look up the ticket with its code and PIN. */
  readonly code: string;
  readonly pin: string;
  /** Express tickets have no owner. */
  readonly owner: Account | null;
  /** Where the stake was taken from. */
  readonly paidFrom: 'balance' | 'freebet' | 'gift' | 'shop';
  readonly giftUuid?: string | null;
  readonly playedAt: number;
  readonly played: Terms;
  /** Current terms. They differ from `played` if the operator has changed them. */
  terms: Terms;
  state: TicketState;
  /** Only if the operator's approval was needed. */
  authorisation?: Authorisation;
  /** Amount won or cashed out, before tax. */
  win: number;
  tax: number;
  /** Status code for clients if `state` isn't enough: 2 won, 3 ready for payout, 5 cancelled, 6 refused. */
  presentedAs?: 2 | 3 | 5 | 6;
  readonly isBetBuilder?: boolean;
  /** User who was logged in when the express ticket was created. */
  madeBy?: Account | null;
}

export const matchesOf = ({ systems }: Terms) => systems.flatMap(({ matches }) => matches);
export const tipsOf = (terms: Terms) => matchesOf(terms).flatMap(({ tips }) => tips);

/** Whether the bet was placed: the ticket is paid and the operator has accepted it. */
export const isPlaced = ({ state }: Ticket) => !['unpaid', 'waiting', 'proposed', 'refused'].includes(state);
