import { dayOf } from '../../core/texts/day-of';

const ADULT = 18;

/** The last day on which somebody can have been born who may play now, as in "1995-04-23". */
export function youngestAdult(now: number): string {
  const [year, ...monthAndDay] = dayOf(now).split('-');
  return [Number(year) - ADULT, ...monthAndDay].join('-');
}

/** Not without a date. */
export function isAdult(dateOfBirth: string, now: number): boolean {
  return !!dateOfBirth && dateOfBirth <= youngestAdult(now);
}
