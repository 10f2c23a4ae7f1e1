import { dayOf } from '../../core/texts/day-of';

const DAY = 86400000;

/** Removes what is filed under a day that lies so many days back; a sport's code sorts after every day. */
export function dropOldDays(map: Map<string, unknown>, days: number, now: number): void {
  const last = dayOf(Math.max(0, now - days * DAY));
  for (const key of map.keys()) if (key <= last) map.delete(key);
}
