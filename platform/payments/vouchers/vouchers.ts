import { randomInt } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { amountText } from '../../accounts/amounts.ts';
import type { Money } from '../../accounts/money.ts';
import { accepted, refused, translateFor } from '../../http/envelope.ts';
import type { Exchange } from '../../http/router.ts';
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import type { DepositCheck } from '../deposit-limits.ts';

export type VoucherKind = 'PIN' | 'XBON' | 'KLIKER' | 'A_BON';

interface Voucher {
  readonly amount: number;
  /** `null` if the user has no account here. */
  usedBy?: Account | null;
}

/** Codes listed in the README: one that is valid, and one that is already used. Only the first kind has a PIN. */
const FIRST_CODES: Readonly<Record<VoucherKind, readonly [good: string, used: string]>> = {
  PIN: ['0KB4711', '0KB4712'],
  XBON: ['00123456789012', '00123456789013'],
  KLIKER: ['00987654321098', '00987654321099'],
  A_BON: ['0055112233', '0055112234'],
};
const PIN = '0420';

const TEXTS = {
  unknown: localizedText(
    'Ovaj vaučer ne postoji. Proverite šta ste upisali.',
    'This voucher does not exist. Please check the code.',
    'Овој ваучер не постои. Проверете што сте впишале.',
    'Ovaj vaučer ne postoji. Provjerite šta ste upisali.',
  ),
  used: localizedText(
    'Ovaj vaučer je već iskorišćen.',
    'This voucher has already been used.',
    'Овој ваучер е веќе искористен.',
  ),
  paid: localizedText(
    'Vaučer je uplaćen na vaš račun: {amount}.',
    'The voucher has been deposited to your account: {amount}.',
    'Ваучерот е уплатен на вашата сметка: {amount}.',
  ),
  paidBefore: localizedText(
    'Ovaj vaučer je već uplaćen na vaš račun: {amount}.',
    'This voucher has already been deposited to your account: {amount}.',
    'Овој ваучер е веќе уплатен на вашата сметка: {amount}.',
  ),
} satisfies Record<string, LocalizedText>;

/** Vouchers sold in shops. Each can be used once. */
export class Vouchers {
  private readonly initialAmount: number;
  private readonly money: Money;
  private readonly refusalOf: DepositCheck;
  private readonly vouchers = new Map<string, Voucher>();

  /** `initialAmount` is the amount of each voucher that exists from the start. */
  constructor(initialAmount: number, money: Money, refusalOf: DepositCheck) {
    this.initialAmount = initialAmount;
    this.money = money;
    this.refusalOf = refusalOf;
    this.reset();
  }

  reset(): void {
    this.vouchers.clear();
    for (const [kind, [good, used]] of Object.entries(FIRST_CODES)) {
      const pin = kind === 'PIN' ? PIN : '';
      this.vouchers.set(voucherKey(kind, good, pin), { amount: this.initialAmount });
      this.vouchers.set(voucherKey(kind, used, pin), { amount: this.initialAmount, usedBy: null });
    }
  }

  sell(kind: VoucherKind, amount: number) {
    const code = String(randomInt(1e10)).padStart(kind === 'XBON' || kind === 'KLIKER' ? 14 : 10, '0');
    const pin = kind === 'PIN' ? String(randomInt(1e4)).padStart(4, '0') : '';
    this.vouchers.set(voucherKey(kind, code, pin), { amount });
    return { code, pin };
  }

  /** Deposits a voucher. After a lost response, users can try again and learn that the money has arrived. */
  redeem(account: Account, exchange: Exchange, kind: VoucherKind, code: unknown, pin: unknown = '') {
    const voucher = this.vouchers.get(voucherKey(kind, code, pin));
    if (!voucher) return refused(translateFor(exchange, TEXTS.unknown));
    const isNew = voucher.usedBy === undefined;
    if (isNew) {
      const refusal = this.refusalOf(account, voucher.amount);
      if (refusal) return refused(translateFor(exchange, refusal));
      voucher.usedBy = account;
      this.money.deposit(account, voucher.amount, { depositAccount: kind, transactionSubType: 'VOUCHER' });
    }
    if (voucher.usedBy !== account) return refused(translateFor(exchange, TEXTS.used));
    const text = translateFor(exchange, isNew ? TEXTS.paid : TEXTS.paidBefore);
    return accepted(null, text.replace('{amount}', amountText(voucher.amount)));
  }
}

const voucherKey = (kind: string, code: unknown, pin: unknown) =>
  `${kind} ${String(code).toUpperCase()} ${pin}`;
