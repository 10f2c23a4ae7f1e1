/*
 * Checks the turn of the year: on 31 December 2026, "01.01." falls in 2027, but "31.12." still in
 * 2026.
 */
import { expect, it } from 'vitest';
import { withYear } from './day-with-year';

it.each([
  ['24.12.', '2026-12-23T12:00', '24.12.2026'],
  ['01.01.', '2026-12-31T23:59', '01.01.2027'],
  ['31.12.', '2026-12-31T00:01', '31.12.2026'],
  ['01.01.', '2027-01-01T00:01', '01.01.2027'],
  ['31.12.', '2027-01-01T00:01', '31.12.2027'],
])('completes "%s" on %s to "%s"', (day, today, date) => {
  expect(withYear(day, new Date(today))).toBe(date);
});
