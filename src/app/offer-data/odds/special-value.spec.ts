/*
 * Checks that `roundDecimals` shortens decimals inside a text and leaves signs, words and whole
 * numbers alone.
 */
import { expect, it } from 'vitest';
import { roundDecimals } from './special-value';

// In binary, 0.15 is slightly less than written and becomes 0.1, while 0.25 is exact and becomes
// 0.3.
it.each([
  ['2.75', '2.8'],
  ['3.333', '3.3'],
  ['1.5', '1.5'],
  ['0.25', '0.3'],
  ['0.15', '0.1'],
  ['Total 2.25 - 3', 'Total 2.3 - 3'],
  ['-1.25, +1.25', '-1.3, +1.3'],
  ['12', '12'],
])('rounds "%s" to "%s"', (text, rounded) => {
  expect(roundDecimals(text)).toBe(rounded);
});
