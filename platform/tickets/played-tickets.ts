import { type Ticket, isPlayed } from './ticket.ts';
import { DAY } from '../offer/fixture.ts';

/** Which played tickets a user wants to see. */
export interface HistoryWish {
  readonly day?: 'today' | 'yesterday' | null | undefined;
  /** The year times 100 and the month. */
  readonly month?: number;
  readonly ticketHistoryView?: string | undefined;
  /** The first ticket of the page; it was named beside the page before or after it. */
  readonly startId?: string;
  /** Counted from 1, in place of the first ticket. */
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

/** The tickets of one page, and where the pages beside it begin. */
export function pageOf(tickets: readonly Ticket[], wish: HistoryWish, now: number, offset: number) {
  const { ticketHistoryView = 'ALL', startId, page, rows = ROWS } = wish;
  const states = STATES[ticketHistoryView];
  const wanted = tickets.filter(
    (ticket) =>
      isPlayed(ticket) && (states?.includes(ticket.state) ?? true) && isInTime(ticket, wish, now, offset),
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

/** Days and months are those of the edition. */
function isInTime({ playedAt }: Ticket, { day, month }: HistoryWish, now: number, offset: number): boolean {
  if (month) {
    const date = new Date(playedAt + offset);
    return 100 * date.getUTCFullYear() + date.getUTCMonth() + 1 === month;
  }
  const daysAgo = Math.floor((now + offset) / DAY) - Math.floor((playedAt + offset) / DAY);
  return day === 'today' ? daysAgo === 0 : day === 'yesterday' ? daysAgo === 1 : daysAgo <= DAYS_SHOWN;
}
