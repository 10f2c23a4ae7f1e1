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

/** Details of a deposit for its notification. */
export interface DepositDetails {
  /** Payment provider, such as "MONRI". */
  readonly depositAccount: string;
  readonly depositUuid?: string;
  readonly transactionSubType?: 'VOUCHER';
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
    const addTransaction = (accountType: Transaction['accountType'], amount: number) => {
      if (amount) account.transactions.unshift(transactionOf(lscn, accountType, amount, reason));
    };
    addTransaction('INTERNET', balance);
    addTransaction('FB', freebet);
    const notify = (details: NotificationDetails) =>
      this.notifications.send(account, 'IUSER_ACCOUNT_BALANCE', details);
    if (balance || reserved)
      notify({ accountType: 'INTERNET', balance: account.balance, reserved: account.reserved, lscn });
    if (freebet) notify({ accountType: 'FB', balance: account.freebet, lscn });
  }

  /** Returns the money that the user can spend. The rest is reserved for withdrawals. */
  available({ balance, reserved }: Account): number {
    return roundToCents(balance - reserved);
  }

  /** Credits a deposit and notifies the user. */
  deposit(account: Account, amount: number, details: DepositDetails): void {
    this.creditDeposit(account, amount);
    this.notifications.send(account, 'DEPOSIT', {
      amount,
      depositUuid: randomUUID(),
      accountType: 'INTERNET',
      ...details,
    });
  }

  /** Credits a deposit that the client reports itself. With a notification, it would count it twice. */
  creditDeposit(account: Account, amount: number): void {
    account.info['firstDepositDate'] ??= Date.now();
    account.lastDeposit = { amount, depositDate: Date.now() };
    this.change(account, { balance: amount }, { transactionType: 'DEPOSIT' });
  }
}
