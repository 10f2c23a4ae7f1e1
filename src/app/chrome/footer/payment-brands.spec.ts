import { expect, it } from 'vitest';
import { cardBrands } from './payment-brands';

it('returns the brands of the requested kind and ignores unknown kinds', () => {
  const tokens = 'visa;card;/visa#coin;crypto;/coin#visa-secure;program;/secure#maestro;card;';
  const names = (kind: 'card' | 'program') => cardBrands(tokens, kind).map(({ name, link }) => [name, link]);
  expect(names('card')).toEqual([
    ['visa', '/visa'],
    ['maestro', ''],
  ]);
  expect(names('program')).toEqual([['visa-secure', '/secure']]);
  expect(cardBrands(null, 'card')).toEqual([]);
});
