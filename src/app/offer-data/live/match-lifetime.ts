import type { LiveHeader, LiveResult } from './live-records';
import type { MatchOdds } from './match-odds';

const KEPT_AFTER_THE_END = 600_000;
const KEPT_WITHOUT_A_CHANGE = 3_600_000;

/**
 * Whether a match may leave the store: finished for ten minutes, or begun and silent for an hour.
 * A time that was never sent, or is none, counts as long past, so that nothing stays for ever.
 */
export function isMatchDue(
  header: LiveHeader,
  result: LiveResult | undefined,
  odds: MatchOdds | undefined,
  now: number,
): boolean {
  if (header.liveStatus === 'FINISHED') return isPast(header.lastChangeTime, now - KEPT_AFTER_THE_END);

  const limit = now - KEPT_WITHOUT_A_CHANGE;
  if (!isPast(Number(header.kickOffTime ?? 0), now)) return false;
  if (!isPast(header.lastChangeTime, limit) || (result && !isPast(result.lastChangeTime, limit)))
    return false;
  for (const time of odds?.changeTimes().values() ?? []) if (!isPast(time, limit)) return false;
  return true;
}

function isPast(time: number | undefined, limit: number): boolean {
  return !((time ?? 0) >= limit);
}
