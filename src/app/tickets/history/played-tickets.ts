import type { ITicket } from '../played/played-ticket';

/** Asks for a page of the played tickets where the edition keeps a ticket history. */
export interface TicketHistoryFilter {
  /** Null for what is older than yesterday, and with a month. */
  day?: 'today' | 'yesterday' | null;
  ticketHistoryView?: 'WINNING' | 'LOST' | 'OPEN' | 'ALL';
  /** True for the page after `startId`, false for the one before it. */
  previousNext?: boolean;
  /** Handed back as the last answer gave it. */
  startId?: string;
  rows?: number;
  /** As yyyymm. */
  month?: number;
}

/** The same wish as a form, for the editions without a history. */
export type PlayedTicketsForm = Readonly<Record<string, string | number>>;

export interface PlayedTicketList {
  readonly tickets: readonly PlayedTicketRow[] | null;
  readonly hasNext: boolean;
  readonly hasPrevious: boolean;
  readonly startIdPrevious: string | null;
  readonly startIdNext: string | null;
}

/** A ticket as a list shows it; `getTicketByUuid` gives all of it. */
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
