import { dottedDate } from './day-of';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

type AgeText = 'global.now' | 'global.mins_ago' | 'global.hours_ago';
type Translate = (key: AgeText, parameters?: Record<string, number>) => string;

/** Returns how long ago a time was, or its date after more than a day. A future time counts as now. */
export function relativeTime(time: number, now: number, translate: Translate): string {
  const age = now - time;
  if (age < MINUTE) return translate('global.now');
  if (age < HOUR) return translate('global.mins_ago', { minutes: Math.floor(age / MINUTE) });
  if (age < DAY) return translate('global.hours_ago', { hours: Math.floor(age / HOUR) });
  return dottedDate(time);
}
