import type { PlayedTicketsForm, TicketHistoryFilter } from './played-tickets';

export type TypeFilter = 'ALL' | 'WON' | 'LOSS' | 'OPEN';
export type TimeFilter = 'today' | 'yesterday' | 'rest' | 'month';

/** The filter of the played tickets, and the page that the user wants to see. */
export interface TicketsFilterChange {
  readonly timeFilter: TimeFilter;
  readonly typeFilter: TypeFilter;
  /** 1 for the next page, -1 for the one before, 0 for the first. */
  readonly nextClicked: 1 | 0 | -1;
  readonly page: number;
  /** As yyyymm. */
  readonly month?: number | null;
}

/** The ids at which the previous and the next page begin, from the last response. */
export interface PageCursors {
  readonly startIdPrevious?: string | null;
  readonly startIdNext?: string | null;
}

const VIEWS = { ALL: 'ALL', WON: 'WINNING', LOSS: 'LOST', OPEN: 'OPEN' } as const;
const SHORT_VIEWS = {
  ALL: {},
  WON: { won: 'WON' },
  LOSS: { loss: 'LOSS' },
  OPEN: { active: 'active' },
} as const;

export function historyQuery(
  { timeFilter, typeFilter, nextClicked, month }: TicketsFilterChange,
  cursors: PageCursors | undefined,
): TicketHistoryFilter {
  const startId = (nextClicked > 0 ? cursors?.startIdNext : cursors?.startIdPrevious) ?? undefined;
  return {
    day: !month && (timeFilter === 'today' || timeFilter === 'yesterday') ? timeFilter : null,
    ticketHistoryView: VIEWS[typeFilter],
    ...(nextClicked !== 0 && { previousNext: nextClicked > 0, startId }),
    ...(month && { month }),
  };
}

/** Query for the older endpoint, which numbers its pages and can't filter by month. */
export function shortQuery({ timeFilter, typeFilter, page }: TicketsFilterChange): PlayedTicketsForm {
  return { ...(timeFilter !== 'month' && { [timeFilter]: timeFilter }), ...SHORT_VIEWS[typeFilter], page };
}
