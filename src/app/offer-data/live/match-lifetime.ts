import type { LiveHeader, LiveResult } from './live-records';
import type { MatchOdds } from './match-odds';

const FINISHED_MATCH_LIFETIME = 600_000;
const UNCHANGED_MATCH_LIFETIME = 3_600_000;

/**
 * Tells whether a match can be removed from the store: ten minutes after it has finished, or once it has begun
 * and nothing has changed for an hour. A missing or invalid time counts as long past, so that no match stays
 * forever.
 */
export function isMatchExpired(
  header: LiveHeader,
  result: LiveResult | undefined,
  odds: MatchOdds | undefined,
  now: number,
): boolean {
  if (header.liveStatus === 'FINISHED') {
    return !isSince(header.lastChangeTime, now - FINISHED_MATCH_LIFETIME);
  }
  if (Number(header.kickOffTime) >= now) return false;
  const isRecent = (time: number | undefined) => isSince(time, now - UNCHANGED_MATCH_LIFETIME);
  if (isRecent(header.lastChangeTime) || isRecent(result?.lastChangeTime)) return false;
  return ![...(odds?.changeTimes().values() ?? [])].some(isRecent);
}

function isSince(time: number | undefined, limit: number): boolean {
  return (time ?? 0) >= limit;
}
