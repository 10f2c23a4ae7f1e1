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
export function pageOf(tickets: readonly Ticket[], query: HistoryQuery, now: number, offset: number) {
  const { ticketHistoryView = 'ALL', startId, page, rows = ROWS } = query;
  const states = STATES[ticketHistoryView];
  const wanted = tickets.filter(
    (ticket) =>
      isPlaced(ticket) && (states?.includes(ticket.state) ?? true) && isInTime(ticket, query, now, offset),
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

/** Days and months begin at midnight in the edition's time zone, which is `offset` milliseconds from UTC. */
function isInTime({ playedAt }: Ticket, { day, month }: HistoryQuery, now: number, offset: number): boolean {
  if (month) {
    const date = new Date(playedAt + offset);
    return 100 * date.getUTCFullYear() + date.getUTCMonth() + 1 === month;
  }
  const daysAgo = Math.floor((now + offset) / DAY) - Math.floor((playedAt + offset) / DAY);
  if (day === 'today') return daysAgo === 0;
  if (day === 'yesterday') return daysAgo === 1;
  return daysAgo <= DAYS_SHOWN;
}
