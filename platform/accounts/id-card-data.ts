import { personalNumber } from '../registration/personal-number.ts';

/** Returns the data on the identity card of the user with this index. */
export function idCardData(place: number) {
  return {
    personalNumber: personalNumber('0407990', place),
    idNumber: String(5_000_000 + place),
    birthDay: 4,
    birthMonth: 7,
    birthYear: 1990,
    gender: 'F',
  };
}
