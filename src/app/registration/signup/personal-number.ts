import type { Gender } from '../../core/user/user-form';

/** The data that a national number of 13 digits contains about its owner. */
export interface PersonalNumberData {
  /** As in "1995-04-23". */
  readonly dateOfBirth: string;
  readonly gender: Gender;
}

/**
 * Returns whether the country has such numbers. `countries` contains the codes of those that do, separated by
 * ";".
 */
export function isJMBG(country: string, countries: string | null): boolean {
  return !!country && !!countries?.split(';').includes(country);
}

/** Returns whether the input can't become a valid number any more: it must start with a day and a month. */
export function hasInvalidDate(typed: string): boolean {
  const [day, month] = [typed.slice(0, 2), typed.slice(2, 4)];
  return isOutOfRange(day, 31) || isOutOfRange(month, 12);
}

/** Returns `null` until the number is complete. */
export function parsePersonalNumber(number: string): PersonalNumberData | null {
  const parts = /^(\d\d)(\d\d)(\d{3})\d\d(\d{3})\d$/.exec(number);
  if (!parts || hasInvalidDate(number)) return null;
  const [, day, month, year, serialNumber] = parts;
  const century = Number(year) >= 900 ? 1 : 2;
  return { dateOfBirth: `${century}${year}-${month}-${day}`, gender: Number(serialNumber) > 499 ? 'F' : 'M' };
}

function isOutOfRange(digits: string, highest: number): boolean {
  return digits.length === 2 && (digits === '00' || Number(digits) > highest);
}
