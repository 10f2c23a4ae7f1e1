import type { Account } from '../../accounts/accounts.ts';
import type { Exchange } from '../../http/router.ts';

type RequestHandler = (account: Account, exchange: Exchange) => Promise<unknown>;

/** Browsers repeat a request at once. Later, an identical request is a new payment of the user. */
const REPEAT_TIMEOUT = 3000;

/**
 * Browsers repeat a request by themselves if the connection breaks. While the first one is unanswered, the
 * connections of identical requests are closed, so that no money is moved twice.
 */
export function rejectDuplicates(answer: RequestHandler): RequestHandler {
  const pendingRequests = new WeakMap<Account, Set<string>>();
  return async (account, exchange) => {
    const { request, body, response } = exchange;
    const requestKey = `${request.url} ${body}`;
    const pending = pendingRequests.get(account) ?? new Set();
    pendingRequests.set(account, pending);
    if (pending.has(requestKey)) return void response.destroy();
    pending.add(requestKey);
    const forget = () => pending.delete(requestKey);
    // `answer` never ends if the connection breaks before the response.
    response.once('close', () => {
      if (!response.writableEnded) setTimeout(forget, REPEAT_TIMEOUT).unref();
    });
    try {
      return await answer(account, exchange);
    } finally {
      forget();
    }
  };
}
