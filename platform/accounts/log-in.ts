import { reply } from '../http/router.ts';
import { type Account, liftExpiredExclusion } from './accounts.ts';
import type { Sessions } from './sessions.ts';

/** Opens a session and returns the response for the client. */
export function openSession(sessions: Sessions, account: Account, remembered = false) {
  const { token, rtkn, utkn } = sessions.open(account, remembered);
  const { uuid } = account.info;
  account.lastLogin = Date.now();
  return { token, rtkn, utkn, cstamp: `c${uuid.slice(-4)}`, uuid };
}

/** Like `openSession`, but refuses blocked accounts. */
export function logIn(sessions: Sessions, account: Account, remembered = false) {
  liftExpiredExclusion(account);
  const { refusal } = account;
  if (refusal) return reply(refusal.status === '4' ? 503 : 401, refusal);
  return openSession(sessions, account, remembered);
}
