import { expect, it } from 'vitest';
import { codeOf } from './typed-code';

it.each([
  ['0012345', '0012345'],
  [' 1234 5678–9012-34\n', '12345678901234'],
  ['060/123-45\u00a067', '0601234567'],
  ['АВС-хЅ9', 'ABCxS9'],
  ['１２３', '123'],
  ['12.5', '12.5'],
])('reads %j as the code %s', (typed, code) => expect(codeOf(typed)).toBe(code));
