import { reply } from '../http/router.ts';
import type { Account } from './accounts.ts';
import type { LoginRefusal } from './first-accounts.ts';
import type { Sessions } from './sessions.ts';

/** What a client gets for a user whom the platform has recognised. */
export function openSession(sessions: Sessions, account: Account, remembered = false) {
  const { token, rtkn, utkn } = sessions.open(account, remembered);
  const { uuid } = account.info;
  account.lastLogin = Date.now();
  return { token, rtkn, utkn, cstamp: `c${uuid.slice(-4)}`, uuid };
}

/** Why this user may not come in now; a self-exclusion ends by itself. */
export function refusalOf(account: Account): LoginRefusal | undefined {
  const { refusal, info } = account;
  const isOver = refusal?.status === '5' && refusal.message && Number(refusal.message) <= Date.now();
  if (!isOver) return refusal;
  delete account.refusal;
  account.info = { ...info, selfExcluded: false, selfExcludedUntil: null };
  return undefined;
}

/** As `openSession`, for an account that may be closed to its own user. */
export function logIn(sessions: Sessions, account: Account, remembered = false) {
  const refusal = refusalOf(account);
  if (refusal) return reply(refusal.status === '4' ? 503 : 401, refusal);
  return openSession(sessions, account, remembered);
}
