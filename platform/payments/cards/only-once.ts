import type { Account } from '../../accounts/accounts.ts';
import type { Exchange } from '../../http/router.ts';

type Answer = (account: Account, exchange: Exchange) => Promise<unknown>;

/**
 * Browsers repeat a request by themselves if the connection breaks. While the first one is unanswered, the
 * connections of identical requests are closed, so that no money is moved twice.
 */
export function onlyOnce(answer: Answer): Answer {
  const unheard = new WeakMap<Account, Set<string>>();
  return async (account, exchange) => {
    const { request, body, response } = exchange;
    const wish = `${request.url} ${body}`;
    const wishes = unheard.get(account) ?? new Set();
    unheard.set(account, wishes);
    if (wishes.has(wish)) return void response.destroy();
    wishes.add(wish);
    const result = await answer(account, exchange);
    wishes.delete(wish);
    return result;
  };
}
