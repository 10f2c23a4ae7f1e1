import type { Exchange, Handler } from '../http/router.ts';
import type { Account } from './accounts.ts';
import type { Sessions } from './sessions.ts';

/** Handles requests of logged-in users. Visitors get `null`. */
export function forUsers(
  sessions: Sessions,
  answer: (account: Account, exchange: Exchange) => unknown,
): Handler {
  return (exchange) => {
    const account = sessions.accountOf(exchange);
    return account ? (answer(account, exchange) ?? null) : null;
  };
}
