import { type Ticket, isPlaced } from './ticket.ts';
import { DAY } from '../offer/fixture.ts';

/** Filters and page of a request for played tickets. */
export interface HistoryQuery {
  readonly day?: 'today' | 'yesterday' | null | undefined;
  /** Year and month in one number: 202603. */
  readonly month?: number;
  readonly ticketHistoryView?: string | undefined;
  /** First ticket of the page, as given by `startIdNext` or `startIdPrevious` of another page. */
  readonly startId?: string;
  /** Page number from 1, as an alternative to `startId`. */
  readonly page?: number;
  readonly rows?: number;
}

const ROWS = 20;
const DAYS_SHOWN = 30;

const STATES: Readonly<Record<string, readonly Ticket['state'][]>> = {
  WINNING: ['won', 'cashed-out'],
  LOST: ['lost'],
  OPEN: ['open'],
};

/** Returns a page of tickets, and the first tickets of the next and previous pages. */
export function pageOf(tickets: readonly Ticket[], query: HistoryQuery, now: number) {
  const { ticketHistoryView = 'ALL', startId, page, rows = ROWS } = query;
  const states = STATES[ticketHistoryView];
  const wanted = tickets.filter(
    (ticket) => isPlaced(ticket) && (states?.includes(ticket.state) ?? true) && isInTime(ticket, query, now),
  );
  const first = wanted.findIndex(({ uuid }) => uuid === startId);
  const start = Math.max(0, page ? (page - 1) * rows : first);
  const next = wanted[start + rows];
  const previous = start > 0 ? wanted[Math.max(0, start - rows)] : undefined;
  return {
    tickets: wanted.slice(start, start + rows),
    hasNext: !!next,
    hasPrevious: !!previous,
    startIdPrevious: previous?.uuid ?? null,
    startIdNext: next?.uuid ?? null,
  };
}

function isInTime({ playedAt }: Ticket, { day, month }: HistoryQuery, now: number): boolean {
  if (month) return monthOf(playedAt) === month;
  const midnightBefore = (time: number) => new Date(time).setHours(0, 0, 0, 0);
  // Rounded, because days have 23 or 25 hours when the clocks change.
  const daysAgo = Math.round((midnightBefore(now) - midnightBefore(playedAt)) / DAY);
  if (day === 'today') return daysAgo === 0;
  if (day === 'yesterday') return daysAgo === 1;
  return daysAgo <= DAYS_SHOWN;
}

/** Returns the year and month in one number: 202603. */
export function monthOf(time: number): number {
  const date = new Date(time);
  return 100 * date.getFullYear() + date.getMonth() + 1;
}
