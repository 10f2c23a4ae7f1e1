import { expect, it } from 'vitest';
import { countryOptions } from './country-options';

const NAMES = { RS: 'Srbija', AT: 'Austrija', ME: 'Crna Gora' };

it.each([
  [null, 'AT ME RS'],
  ['RS#XX#ME', 'RS ME AT ME RS'],
])('with the top countries %s, returns %s', (top, codes) => {
  expect(
    countryOptions(NAMES, top)
      .map(({ code }) => code)
      .join(' '),
  ).toBe(codes);
});
