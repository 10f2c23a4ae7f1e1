import { randomInt } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import type { Platform } from '../../platform.ts';

/** The codes with which users identify themselves when they are paid out; the newest counts. */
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
