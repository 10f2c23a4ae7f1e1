import { randomBytes } from 'node:crypto';
import { forUsers } from '../../accounts/for-users.ts';
import { translateFor } from '../../http/envelope.ts';
import { reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { localizedText } from '../../texts/localized-text.ts';
import { createDepositCheck } from '../deposit-limits.ts';
import type { OpenPaymentPage } from '../payment-page.ts';

const TERMINAL = localizedText('Terminal', 'Terminal', 'Терминал');

const UNKNOWN = localizedText(
  'Uplata ne postoji ili je već iskorišćena.',
  'This deposit does not exist, or it has already been used.',
  'Уплатата не постои или е веќе искористена.',
);

/**
 * Deposits at a terminal, in one of two ways. Either the user scans a code from the terminal after inserting the
 * money; the first user to send it gets the amount. Or the terminal scans a code from the user, which opens the
 * terminal's page.
 */
export function registerTerminalDeposits(platform: Platform, openPage: OpenPaymentPage): void {
  const { vudo, steering, sessions, money } = platform;
  const refusalOf = createDepositCheck(
    platform,
    'MIN_AMOUNT_MOBILE_QR_DEPOSIT_PAYIN',
    'MAX_AMOUNT_MOBILE_QR_DEPOSIT_PAYIN',
  );
  const prepared = new Map<string, number>();

  steering.post('/terminal-deposits', ({ json }) => {
    // Contains characters that have to be encoded in an address.
    const qrtkn = `T/${randomBytes(12).toString('base64')}`;
    prepared.set(qrtkn, json<{ amount: number }>().amount);
    return { qrtkn };
  });
  vudo.post(
    '/qrdeposit/deposit.json',
    forUsers(sessions, (account, exchange) => {
      const qrtkn = exchange.form().get('qrtkn') ?? '';
      const amount = prepared.get(qrtkn);
      if (amount === undefined) return reply(400, { message: translateFor(exchange, UNKNOWN) });
      const refusal = refusalOf(account, amount);
      if (refusal) return reply(400, { message: translateFor(exchange, refusal) });
      prepared.delete(qrtkn);
      money.creditDeposit(account, amount);
      return amount;
    }),
  );
  vudo.post(
    '/qrdeposit/generate.json',
    forUsers(sessions, (account, exchange) => {
      const amount = Number(exchange.form().get('amount'));
      const refusal = refusalOf(account, amount);
      if (refusal) return reply(400, { message: translateFor(exchange, refusal) });
      const page = openPage({ account, depositAccount: 'TERMINAL', title: TERMINAL, amount });
      return { string: `http://${exchange.header('host')}${page}` };
    }),
  );
}
