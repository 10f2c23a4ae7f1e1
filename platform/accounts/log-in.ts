import { reply } from '../http/router.ts';
import { type Account, refusalOf } from './accounts.ts';
import type { Sessions } from './sessions.ts';

/** What a client gets for a user whom the platform has recognised. */
export function openSession(sessions: Sessions, account: Account, remembered = false) {
  const { token, rtkn, utkn } = sessions.open(account, remembered);
  const { uuid } = account.info;
  account.lastLogin = Date.now();
  return { token, rtkn, utkn, cstamp: `c${uuid.slice(-4)}`, uuid };
}

/** As `openSession`, for an account that may be closed to its own user. */
export function logIn(sessions: Sessions, account: Account, remembered = false) {
  const refusal = refusalOf(account);
  if (refusal) return reply(refusal.status === '4' ? 503 : 401, refusal);
  return openSession(sessions, account, remembered);
}
