import { personalNumber } from '../registration/personal-number.ts';

/** Returns the data on the identity card of the user with this index. */
export function idCardData(i: number) {
  return {
    personalNumber: personalNumber('0407990', i),
    idNumber: String(5_000_000 + i),
    birthDay: 4,
    birthMonth: 7,
    birthYear: 1990,
    gender: 'F',
  };
}
