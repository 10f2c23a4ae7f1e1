import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import type { Account } from './accounts.ts';
import type { MoneyChange } from './money.ts';
import { changeStatus } from './user-status.ts';

/** Routes with which tests change accounts. */
export function registerAccountSteering(platform: Platform): void {
  const { steering, accounts, money, notifications, documents } = platform;
  const change = (path: string, step: (account: Account, exchange: Exchange) => void) =>
    steering.post(`/accounts/:username/${path}`, (exchange) => {
      const account = accounts.byUsername(exchange.params['username']!);
      if (!account) return reply(404, { message: 'There is no such account' });
      step(account, exchange);
      return account;
    });

  change('money', (account, { json }) => money.change(account, json<MoneyChange>()));
  change('deposit', (account, { json }) => {
    const { amount, depositAccount = 'MONRI' } = json<{ amount: number; depositAccount?: string }>();
    money.deposit(account, amount, { depositAccount });
  });
  change('status', (account, { json }) => changeStatus(account, json(), notifications));
  /** Ends the review of the document that the user has sent. */
  change('document', (account, { json }) => {
    const { isAccepted } = json<{ readonly isAccepted: boolean }>();
    if (!documents.decide(account, isAccepted)) throw new Error('There is no document under review');
  });
}
