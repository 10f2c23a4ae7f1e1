import { randomInt } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import type { Platform } from '../../platform.ts';

/** Codes that identify users when they collect cash. Only the latest one is valid. */
export function registerPayoutTans({ vudo, sessions }: Platform): void {
  const tans = new WeakMap<Account, string>();
  const record = (account: Account) => (tans.has(account) ? { string: tans.get(account) } : null);

  vudo.get('/profile/getTan.json', forUsers(sessions, record));
  vudo.get(
    '/profile/generateTan.json',
    forUsers(sessions, (account) => {
      tans.set(account, String(randomInt(10_000_000, 100_000_000)));
      return record(account);
    }),
  );
}
