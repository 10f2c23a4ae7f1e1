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
  if (header.liveStatus === 'FINISHED') return isPast(header.lastChangeTime, now - FINISHED_MATCH_LIFETIME);

  const limit = now - UNCHANGED_MATCH_LIFETIME;
  if (!isPast(Number(header.kickOffTime ?? 0), now)) return false;
  if (!isPast(header.lastChangeTime, limit) || (result && !isPast(result.lastChangeTime, limit)))
    return false;
  for (const time of odds?.changeTimes().values() ?? []) if (!isPast(time, limit)) return false;
  return true;
}

function isPast(time: number | undefined, limit: number): boolean {
  return !((time ?? 0) >= limit);
}
