import { randomUUID } from 'node:crypto';
import type { NotificationDetails, Notifications } from '../notifications/notifications.ts';
import type { Account } from './accounts.ts';
import { roundToCents } from './amounts.ts';
import { type MoneyReason, type Transaction, transactionOf } from './transaction.ts';

/** Amounts to add. Negative amounts are subtracted. */
export interface MoneyChange {
  readonly balance?: number;
  readonly reserved?: number;
  readonly freebet?: number;
}

/** All changes of money go through this class: it numbers and records them, and notifies the user. */
export class Money {
  private readonly notifications: Notifications;

  constructor(notifications: Notifications) {
    this.notifications = notifications;
  }

  change(
    account: Account,
    { balance = 0, reserved = 0, freebet = 0 }: MoneyChange,
    reason: MoneyReason = { transactionType: 'CORRECTION' },
  ): void {
    account.balance = roundToCents(account.balance + balance);
    account.reserved = roundToCents(account.reserved + reserved);
    account.freebet = roundToCents(account.freebet + freebet);
    account.lscn++;
    const { lscn } = account;
    const write = (accountType: Transaction['accountType'], amount: number) => {
      if (amount) account.transactions.unshift(transactionOf(lscn, accountType, amount, reason));
    };
    write('INTERNET', balance);
    write('FB', freebet);
    const tell = (record: NotificationDetails) =>
      this.notifications.send(account, 'IUSER_ACCOUNT_BALANCE', record);
    if (balance || reserved)
      tell({ accountType: 'INTERNET', balance: account.balance, reserved: account.reserved, lscn });
    if (freebet) tell({ accountType: 'FB', balance: account.freebet, lscn });
  }

  /** Returns the money that the user can spend. The rest is reserved for withdrawals. */
  available({ balance, reserved }: Account): number {
    return roundToCents(balance - reserved);
  }

  deposit(
    account: Account,
    amount: number,
    depositAccount: string,
    depositUuid: string = randomUUID(),
  ): void {
    account.info['firstDepositDate'] ??= Date.now();
    account.lastDeposit = { amount, depositDate: Date.now() };
    this.change(account, { balance: amount }, { transactionType: 'DEPOSIT' });
    this.notifications.send(account, 'DEPOSIT', {
      amount,
      depositUuid,
      depositAccount,
      accountType: 'INTERNET',
    });
  }
}
