import { dayOf } from '../../core/texts/day-of';

const ADULT = 18;

/** Returns the latest date of birth with which a user may play now, e.g. "1995-04-23". */
export function latestAdultBirthday(now: number): string {
  const [year, ...monthAndDay] = dayOf(now).split('-');
  return [Number(year) - ADULT, ...monthAndDay].join('-');
}

/** Returns `false` if the date is empty. */
export function isAdult(dateOfBirth: string, now: number): boolean {
  return !!dateOfBirth && dateOfBirth <= latestAdultBirthday(now);
}
