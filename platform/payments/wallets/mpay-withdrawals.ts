import { forUsers } from '../../accounts/for-users.ts';
import { translateFor } from '../../http/envelope.ts';
import type { Platform } from '../../platform.ts';
import { localizedText } from '../../texts/localized-text.ts';
import { NO_WALLET, isWallet } from './mpay-wallets.ts';

const PAID = localizedText(
  'Novac je poslat na vaš mobilni novčanik.',
  'The money has been sent to your phone wallet.',
  'Парите се испратени на вашиот мобилен паричник.',
);

/** Withdrawals to a phone wallet are paid at once, so they can't be cancelled. */
export function registerMpayWithdrawals({ vudo, edition, sessions, withdrawals }: Platform): void {
  const [min, max] = ['MIN', 'MAX'].map((end) =>
    Number(edition.serverParameters[`VUDO_WITHDRAWAL_BANK_${end}_REQUEST_AMMOUNT`]?.[1]),
  );

  vudo.post(
    '/mpay/withdrawal/create.json',
    forUsers(sessions, (account, exchange) => {
      const { phoneNumber, amount: text } = exchange.json<Record<string, unknown>>();
      const amount = typeof text === 'string' ? Number(text) : NaN;
      const refusal = withdrawals.refusalOf(account, amount, min, max);
      if (refusal) return { resp: refusal.code ?? 1, msg: translateFor(exchange, refusal.text) };
      if (!isWallet(phoneNumber)) return { resp: 2, msg: translateFor(exchange, NO_WALLET) };
      withdrawals.payOut(account, amount);
      return { resp: 0, msg: translateFor(exchange, PAID) };
    }),
  );
}
