import { type LiveResult, type WireResult, parseResultObject } from '../offer-data/live/live-records';

/** A result with both the short keys sent by the server and the parsed fields. */
export type MatchResult = Partial<WireResult> & Partial<LiveResult>;

export const ResultStatus = {
  OPEN: 0,
  FINISHED: 1,
  POSTPONED: 2,
  ABANDONED: 3,
  LIVE: 6,
  INTERRUPTED: 7,
} as const;

/** A match on the results page. */
export interface ResultMatch {
  readonly id: number;
  readonly matchCode: number;
  readonly sport: string;
  /** Used to sort the sports. */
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

/** Tells whether the match has a score to show. An open match with an official result doesn't have one yet. */
export function hasScore({ status, resultsType }: ResultMatch): boolean {
  if (status === ResultStatus.OPEN) return resultsType !== 'OFFICIAL';
  return status === ResultStatus.FINISHED || status === ResultStatus.LIVE;
}

/** Parses a result, and adds the parsed fields to the same object. */
export function parseResult(result: MatchResult): MatchResult {
  return Object.assign(result, parseResultObject(result as WireResult));
}

/** Returns the result with the changes from a message. Fields that the message doesn't contain are kept. */
export function mergedResult(result: MatchResult | null | undefined, update: MatchResult): MatchResult {
  const read = Object.entries(parseResult(update)).filter(([, value]) => value !== undefined);
  return { ...result, ...Object.fromEntries(read) };
}

/** Converts "23.12.2026." to "2026-12-23", the format used for favourites. */
export function getUnformattedDay(day: string): string {
  return day.split('.').filter(Boolean).reverse().join('-');
}

/** Provides the scores of running matches. */
export interface LiveResultsSource {
  getLiveResults(matchCode: number): unknown;
}

/**
 * Marks a running match as live, until the results are loaded again or an official result arrives. Returns
 * whether the match is running.
 */
export function markIfLive(entry: ResultMatch, live: LiveResultsSource): boolean {
  const { status, matchCode } = entry;
  const isRunning =
    status === ResultStatus.LIVE || (status === ResultStatus.OPEN && !!live.getLiveResults(matchCode));
  if (isRunning) entry.resultsType = 'LIVE';
  return isRunning;
}
