import { randomUUID } from 'node:crypto';
import type { Account, Withdrawal } from '../accounts/accounts.ts';
import { isAmount } from '../accounts/amounts.ts';
import type { Money } from '../accounts/money.ts';
import type { Notifications } from '../notifications/notifications.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';
import { Timers } from '../timers.ts';

/** Error code for which clients ask the user to verify their account. */
const NOT_VERIFIED = 10567;

/** Providers that pay out instead of the operator. The operator can't cancel their withdrawals. */
export const PAYOUT_PROVIDERS = { cashPoint: 'ACKRILA', bank: 'HALCOM' } as const;

/** Milliseconds until the bank takes over a withdrawal, and until it is paid. */
const TAKE_OVER_DELAY = 60_000;
const PAYOUT_DELAY = 120_000;

const REFUSALS = {
  notVerified: localizedText(
    'Račun nije verifikovan.',
    'Your account is not verified.',
    'Сметката не е потврдена.',
  ),
  waiting: localizedText(
    'Već imate zahtev za isplatu.',
    'You already have a withdrawal request.',
    'Веќе имате барање за исплата.',
    'Već imate zahtjev za isplatu.',
  ),
  amount: localizedText(
    'Ovaj iznos ne može da se isplati.',
    'This amount cannot be paid out.',
    'Овој износ не може да се исплати.',
  ),
  tooMuch: localizedText(
    'Na računu nema dovoljno novca.',
    'There is not enough money in your account.',
    'На сметката нема доволно пари.',
  ),
} satisfies Record<string, LocalizedText>;

const DENIED = {
  title: localizedText('Isplata je odbijena', 'Withdrawal refused', 'Исплатата е одбиена'),
  body: localizedText(
    'Isplata {amount} nije prošla. Novac vam je ponovo na raspolaganju.',
    'The withdrawal of {amount} failed. The money is back in your account.',
    'Исплатата на {amount} не помина. Парите повторно ви се на располагање.',
  ),
};

interface Refusal {
  readonly text: LocalizedText;
  readonly code?: number;
}

interface WithdrawalRequest {
  readonly amount: number;
  readonly depositAccount?: string;
  readonly additionalInfo?: string;
}

/** Requested withdrawals. Their amount is reserved until they are paid, refused or cancelled. */
export class Withdrawals {
  private readonly money: Money;
  private readonly notifications: Notifications;
  private readonly timers = new Timers();

  constructor(money: Money, notifications: Notifications) {
    this.money = money;
    this.notifications = notifications;
  }

  /** Returns why the user can't withdraw this amount, or `null` if they can. */
  refusalOf(account: Account, amount: number, min = 0, max = Infinity): Refusal | null {
    if (account.info['documentStatus'] === 0) return { text: REFUSALS.notVerified, code: NOT_VERIFIED };
    if (account.withdrawal) return { text: REFUSALS.waiting };
    const isPossible = isAmount(amount) && amount >= min && amount <= max;
    if (!isPossible) return { text: REFUSALS.amount };
    return amount > this.money.available(account) ? { text: REFUSALS.tooMuch } : null;
  }

  /** Reserves the amount and pays it out after a while. */
  reserve(account: Account, { amount, depositAccount, additionalInfo }: WithdrawalRequest): Withdrawal {
    const uuid = randomUUID();
    account.withdrawal = {
      uuid,
      amount,
      depositAccount: depositAccount ?? null,
      additionalInfo: additionalInfo ?? null,
    };
    this.money.change(account, { reserved: amount });
    this.timers.after(PAYOUT_DELAY, () => {
      if (account.withdrawal?.uuid === uuid) this.pay(account);
    });
    return account.withdrawal;
  }

  /** Lets the bank take over after a while. Until then, the user can cancel the withdrawal. */
  scheduleTakeOver(account: Account): void {
    const uuid = account.withdrawal?.uuid;
    this.timers.after(TAKE_OVER_DELAY, () => {
      if (account.withdrawal?.uuid === uuid) this.takeOver(account);
    });
  }

  takeOver(account: Account): void {
    if (account.withdrawal)
      account.withdrawal = { ...account.withdrawal, depositAccount: PAYOUT_PROVIDERS.bank };
  }

  /** Pays out the user's withdrawal and returns its amount. */
  pay(account: Account): number {
    const amount = account.withdrawal?.amount ?? 0;
    account.withdrawal = null;
    if (amount) this.payOut(account, amount, amount);
    return amount;
  }

  payOut(account: Account, amount: number, reserved = 0): void {
    const change = { balance: -amount, reserved: -reserved };
    this.money.change(account, change, { transactionType: 'WITHDRAWAL' });
    this.notifications.send(account, 'WITHDRAWAL', { amount, accountType: 'INTERNET' });
  }

  deny(account: Account): number {
    const amount = this.release(account);
    if (amount) this.notifications.send(account, 'DIRECT', { amount }, DENIED);
    return amount;
  }

  /** Makes the reserved amount available again. */
  release(account: Account): number {
    const amount = account.withdrawal?.amount ?? 0;
    account.withdrawal = null;
    if (amount) this.money.change(account, { reserved: -amount });
    return amount;
  }

  reset(): void {
    this.timers.clear();
  }
}
