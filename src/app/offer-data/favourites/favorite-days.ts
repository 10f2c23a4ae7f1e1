import { dayOf } from '../../core/texts/day-of';

const DAY = 86400000;

/**
 * Removes the entries of days that are at least `days` days ago. Keys that are sport codes stay, because letters
 * sort after digits.
 */
export function dropOldDays(map: Map<string, unknown>, days: number, now: number): void {
  const last = dayOf(Math.max(0, now - days * DAY));
  for (const key of map.keys()) if (key <= last) map.delete(key);
}
