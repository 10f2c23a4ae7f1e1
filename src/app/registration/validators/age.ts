import { dayOf } from '../../core/texts/day-of';

const ADULT = 18;

/** Whether somebody who was born on that day ("1995-04-23") may play now; not without a date. */
export function isAdult(dateOfBirth: string, now: number): boolean {
  const [year, ...monthAndDay] = dayOf(now).split('-');
  const youngest = [Number(year) - ADULT, ...monthAndDay].join('-');
  return !!dateOfBirth && dateOfBirth <= youngest;
}
