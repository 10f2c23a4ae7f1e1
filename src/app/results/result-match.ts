import { type LiveResult, type WireResult, parseResultObject } from '../offer-data/live/live-records';

/** One object that carries a result as it travels and as it is read. */
export type MatchResult = Partial<WireResult> & Partial<LiveResult>;

export const ResultStatus = {
  OPEN: 0,
  FINISHED: 1,
  POSTPONED: 2,
  ABANDONED: 3,
  LIVE: 6,
  INTERRUPTED: 7,
} as const;

/** One match of the results. */
export interface ResultMatch {
  readonly id: number;
  readonly matchCode: number;
  readonly sport: string;
  /** Orders the sports. */
  readonly sportToken?: string;
  status: number;
  /** "OFFICIAL", "ES" or "LIVE". */
  resultsType: string;
  readonly kickOffTime: number;
  readonly leagueName: string;
  readonly home: string;
  readonly away: string;
  readonly matchInfo?: string | null;
  matchResult?: MatchResult | null;
  readonly leagueId?: number;
  readonly leagueToken?: string;
  readonly leagueSortValue?: string | number;
  readonly leagueGroupId?: number;
  readonly leagueGroupToken?: string;
}

/** Whether the score of a match says something: that of an open one with an official result does not yet. */
export function hasScore({ status, resultsType }: ResultMatch): boolean {
  if (status === ResultStatus.OPEN) return resultsType !== 'OFFICIAL';
  return status === ResultStatus.FINISHED || status === ResultStatus.LIVE;
}

/** Reads a result as it has come; the same object then carries both. */
export function readResult(result: MatchResult): MatchResult {
  return Object.assign(result, parseResultObject(result as WireResult));
}

/** The result with what a message says of it; what the message leaves out stays. */
export function mergedResult(result: MatchResult | null | undefined, sent: MatchResult): MatchResult {
  const read = Object.entries(readResult(sent)).filter(([, value]) => value !== undefined);
  return { ...result, ...Object.fromEntries(read) };
}

/** "23.12.2026." as favourites are filed: "2026-12-23". */
export function getUnformattedDay(day: string): string {
  return day.split('.').filter(Boolean).reverse().join('-');
}

/** Whoever knows the scores of the matches that run. */
export interface LiveScoresOf {
  getLiveResults(matchCode: number): unknown;
}

/** Marks an entry that runs as live, and it stays so until a new answer or an official result. */
export function markIfLive(entry: ResultMatch, live: LiveScoresOf): boolean {
  const { status, matchCode } = entry;
  const runs =
    status === ResultStatus.LIVE || (status === ResultStatus.OPEN && !!live.getLiveResults(matchCode));
  if (runs) entry.resultsType = 'LIVE';
  return runs;
}
