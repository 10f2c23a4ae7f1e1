import { randomUUID } from 'node:crypto';
import type { Edition } from '../editions/edition.ts';
import type { NotificationDetails, Notifications } from '../notifications/notifications.ts';
import type { Account } from './accounts.ts';

/** A change of one of the user's accounts, as he is told of it. */
export interface Transaction {
  /** Grows with every change of money. */
  readonly id: number;
  readonly accountType: 'INTERNET' | 'FB';
  readonly transactionDate: number;
  /** "WT" is one with the provider of a game, who then says more of it. */
  readonly transactionType: 'BET' | 'WIN' | 'BON' | 'WT' | 'ERR' | 'DEPOSIT' | 'WITHDRAWAL' | 'CORRECTION';
  readonly reservationType: 'IN' | 'OUT';
  readonly amount: number;
  readonly ticketUUID?: string;
  readonly transactionSubType?: string;
  readonly canceled?: boolean;
  readonly provider?: string;
  readonly application?: string;
  readonly applicationName?: string;
  readonly externalTicketId?: string;
  readonly domain?: string;
  /** Of its record with the tax office, where there is one. */
  readonly rasUuid?: string;
}

/** How much more there is of each; less is a negative amount. */
export interface MoneyChange {
  readonly balance?: number;
  readonly reserved?: number;
  readonly freebet?: number;
}

/** What moved it: the kind as the list of transactions names it, and what it belongs to. */
export type MoneyReason = Omit<
  Transaction,
  'id' | 'accountType' | 'transactionDate' | 'reservationType' | 'amount'
>;

/** The one place where money moves: every change gets its number and is written down, and its owner is told. */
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
    account.balance = cents(account.balance + balance);
    account.reserved = cents(account.reserved + reserved);
    account.freebet = cents(account.freebet + freebet);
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

  /** What the user can spend: the rest waits to be paid out. */
  available({ balance, reserved }: Account): number {
    return cents(balance - reserved);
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

export function transactionOf(
  id: number,
  accountType: Transaction['accountType'],
  amount: number,
  reason: MoneyReason,
  transactionDate = Date.now(),
): Transaction {
  const reservationType = amount > 0 ? 'IN' : 'OUT';
  return { ...reason, id, accountType, transactionDate, reservationType, amount: cents(Math.abs(amount)) };
}

/** The currency as the operator writes it beside an amount. */
export function currencyText({ serverParameters }: Edition): string {
  const currency = String(serverParameters['B_VALUTA']![1]);
  return currency === 'din' ? 'RSD' : currency;
}

/** An amount as the operator writes it. */
export const amountText = (amount: number) =>
  amount.toLocaleString('de', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Half a cent counts as a whole one, also where a binary fraction falls just short of it. */
export function cents(amount: number): number {
  return Math.round(amount * 100 + 1e-6) / 100;
}
