import { expect, it } from 'vitest';
import { ANA } from '../../../testing/session-fixture';
import { walletLink } from './wallet-link';

const user = { ...ANA, code: '10144' };
const settings = {
  isOn: true,
  address: 'https://w.example/$tcashWalletId/$tcashWalletId?u=',
  walletId: '$&7',
};

it.each([
  [user, settings, 'https://w.example/$&7/$tcashWalletId?u=10144'],
  [{ ...user, registrationStatus: 0 }, settings, null],
  [ANA, settings, null],
  [null, settings, null],
  [user, { ...settings, isOn: false }, null],
  [user, { ...settings, address: '' }, null],
  [user, { ...settings, walletId: null }, null],
])('for %o with %o, returns %s', (who, where, link) => expect(walletLink(who, where)).toBe(link));
