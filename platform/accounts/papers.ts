import { personalNumber } from '../registration/personal-number.ts';

/** What the identity card says of the user who has that place among all. */
export function papersOf(place: number) {
  return {
    personalNumber: personalNumber('0407990', place),
    idNumber: String(5_000_000 + place),
    birthDay: 4,
    birthMonth: 7,
    birthYear: 1990,
    gender: 'F',
  };
}
