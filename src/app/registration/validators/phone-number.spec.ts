/*
 * Checks the length, the country code and the digits after it at their limits.
 */
import { expect, it } from 'vitest';
import { isPhoneNumber } from './phone-number';

// With "+38", 10 characters leave 7 digits and 20 leave 17, so both pass, while 9 and 21
// characters fail.
it.each([
  ['+381640000000', '+38', true],
  ['+381234567', '+38', true],
  ['+38123456', '+38', false],
  ['+3812345678901234567', '+38', true],
  ['+38123456789012345678', '+38', false],
  ['381640000000', '+38', false],
  ['0038164000000', '+38', false],
  ['+38 164000000', '+38', false],
  ['38970000000', '389', true],
  ['38770000000', '389', false],
  ['0640000000', '', true],
  ['064000000', '', false],
  ['+640000000', '', false],
  ['', '', false],
])('%s is a valid phone number with the country code "%s": %s', (number, code, isOne) => {
  expect(isPhoneNumber(number, code)).toBe(isOne);
});
