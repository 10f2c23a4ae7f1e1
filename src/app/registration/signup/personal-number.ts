import type { Gender } from '../../core/user/user-form';

/** What a national number of 13 digits says of the person who has it. */
export interface NumberedPerson {
  readonly birthDay: number;
  /** From 1 for January. */
  readonly birthMonth: number;
  readonly birthYear: number;
  readonly gender: Gender;
}

/** Whether the people of that country have such a number; `countries` lists their codes, separated by ";". */
export function isJMBG(country: string, countries: string | null): boolean {
  return !!country && !!countries?.split(';').includes(country);
}

/** The number begins with a day and a month: whether what is typed so far can't become one. */
export function beginsWithNoDate(typed: string): boolean {
  const [day, month] = [typed.slice(0, 2), typed.slice(2, 4)];
  return isOutside(day, 31) || isOutside(month, 12);
}

/** Null until the number is whole. */
export function personIn(number: string): NumberedPerson | null {
  if (!/^\d{13}$/.test(number) || beginsWithNoDate(number)) return null;
  const part = (start: number, end: number) => Number(number.slice(start, end));
  const year = part(4, 7);
  return {
    birthDay: part(0, 2),
    birthMonth: part(2, 4),
    birthYear: year + (year >= 900 ? 1000 : 2000),
    gender: part(9, 12) > 499 ? 'F' : 'M',
  };
}

function isOutside(digits: string, highest: number): boolean {
  return digits.length === 2 && (digits === '00' || Number(digits) > highest);
}
