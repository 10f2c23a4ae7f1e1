import type { Exchange, Handler } from '../http/router.ts';
import type { Account } from './accounts.ts';
import type { Sessions } from './sessions.ts';

/** Answers a logged-in user out of his account; a visitor gets null. */
export function forUsers(
  sessions: Sessions,
  answer: (account: Account, exchange: Exchange) => unknown,
): Handler {
  return (exchange) => {
    const account = sessions.accountOf(exchange);
    return account ? (answer(account, exchange) ?? null) : null;
  };
}
