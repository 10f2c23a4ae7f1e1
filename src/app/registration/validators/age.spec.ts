/*
 * Checks the age limit on the days around the 18th birthday. Someone born on 29 February reaches
 * it on 1 March in a common year.
 */
import { expect, it } from 'vitest';
import { isAdult } from './age';

it.each([
  ['1995-04-23', '2025-10-18', true],
  ['2007-10-18', '2025-10-18', true],
  ['2007-10-19', '2025-10-18', false],
  ['2007-11-01', '2025-10-18', false],
  ['2007-09-30', '2025-10-18', true],
  ['2004-02-29', '2022-02-28', false],
  ['2004-02-29', '2022-03-01', true],
  ['2025-10-18', '2025-10-18', false],
  ['', '2025-10-18', false],
])('a user born on %s may play on %s: %s', (born, today, may) => {
  // A time without a zone is parsed as local. Half past midnight reveals a mix-up with the UTC
  // date, which is still the day before in zones east of it.
  expect(isAdult(born, Date.parse(`${today}T00:30`))).toBe(may);
});
