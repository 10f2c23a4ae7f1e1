import type { Account } from '../../accounts/accounts.ts';
import type { Exchange } from '../../http/router.ts';

type Answer = (account: Account, exchange: Exchange) => Promise<unknown>;

/**
 * Browsers send a request again by themselves when its line breaks. As long as nobody has heard the answer to the
 * first, the same request moves no more money, and its line breaks, too.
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
