/*
 * Checks how a site, a path and an optional session are joined into one URL, with a single slash
 * between site and path.
 */
import { expect, it } from 'vitest';
import { externalGameAddress } from './external-game-address';

/**
 * Both values contain characters with a meaning in a query, so + must become %2B and & must become
 * %26.
 */
const session = { token: 'a+b', utkn: 'c&d' };

it.each([
  ['https://m.example.com/', '/sr/poker-igra', null, 'https://m.example.com/sr/poker-igra'],
  ['https://m.example.com', 'sr/poker-igra', null, 'https://m.example.com/sr/poker-igra'],
  ['https://m.example.com/', '/sr/x', session, 'https://m.example.com/sr/x?token=a%2Bb&utkn=c%26d'],
  [
    'https://m.example.com/',
    '/sr/x?table=1',
    session,
    'https://m.example.com/sr/x?table=1&token=a%2Bb&utkn=c%26d',
  ],
])('joins "%s" and "%s" with the session %o', (site, target, user, address) => {
  expect(externalGameAddress(site, target, user)).toBe(address);
});
