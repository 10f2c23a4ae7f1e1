import { expect, it } from 'vitest';
import { normalizeCode, normalizeCodeWithDashes } from './typed-code';

it.each([
  ['0012345', '0012345'],
  [' 1234 5678–9012-34\n', '12345678901234'],
  ['060/123-45\u00a067', '0601234567'],
  ['АВС-хЅ9', 'ABCxS9'],
  ['１２３', '123'],
  ['12.5', '12.5'],
])('converts %j to the code %s', (typed, code) => expect(normalizeCode(typed)).toBe(code));

it.each([
  [' 0KB4 711\n', '0KB4711'],
  ['АВ-12/3', 'AB-12/3'],
  ['0123 - 4567 / 89', '0123456789'],
])('keeps separators in %j that may belong to the code: %s', (typed, code) =>
  expect(normalizeCodeWithDashes(typed)).toBe(code),
);
