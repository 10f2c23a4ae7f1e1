import type { ITicket } from '../played/played-ticket';

/** Query for a page of played tickets, in editions that keep a ticket history. */
export interface TicketHistoryFilter {
  /** `null` for tickets older than yesterday, and if `month` is set. */
  day?: 'today' | 'yesterday' | null;
  ticketHistoryView?: 'WINNING' | 'LOST' | 'OPEN' | 'ALL';
  /** `true` for the page after `startId`, `false` for the one before it. */
  previousNext?: boolean;
  /** As returned in the last response. */
  startId?: string;
  rows?: number;
  /** As yyyymm. */
  month?: number;
}

/** The same query as a form, for editions without a ticket history. */
export type PlayedTicketsForm = Readonly<Record<string, string | number>>;

export interface PlayedTicketList {
  readonly tickets: readonly PlayedTicketRow[] | null;
  readonly hasNext: boolean;
  readonly hasPrevious: boolean;
  readonly startIdPrevious: string | null;
  readonly startIdNext: string | null;
}

/** A ticket as shown in a list. `getTicketByUuid` returns all of its data. */
export interface PlayedTicketRow extends Pick<
  ITicket,
  | 'code'
  | 'creationDate'
  | 'ticketStatus'
  | 'pTicketStatusSort'
  | 'ticketType'
  | 'freeBet'
  | 'betBuilder'
  | 'payIn'
  | 'win'
  | 'possibleWin'
  | 'prepayment'
> {
  readonly uuid: string;
}
