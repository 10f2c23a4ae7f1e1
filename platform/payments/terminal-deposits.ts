import { randomBytes } from 'node:crypto';
import { told } from '../http/envelope.ts';
import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { namesOf } from '../texts/names.ts';
import { forUsers } from '../accounts/for-users.ts';

const UNKNOWN = namesOf(
  'Uplata ne postoji ili je već iskorišćena.',
  'There is no such deposit, or it has been used already.',
  'Уплатата не постои или е веќе искористена.',
);

/** Money that somebody has put into a terminal goes to whoever brings its token first. */
export function registerTerminalDeposits({ vudo, steering, sessions, money }: Platform): void {
  const prepared = new Map<string, number>();

  steering.post('/terminal-deposits', ({ json }) => {
    // Written into an address, it has to be encoded.
    const qrtkn = `T/${randomBytes(12).toString('base64')}`;
    prepared.set(qrtkn, json<{ amount: number }>().amount);
    return { qrtkn };
  });
  vudo.post(
    '/qrdeposit/deposit.json',
    forUsers(sessions, (account, exchange) => {
      const qrtkn = exchange.form().get('qrtkn') ?? '';
      const amount = prepared.get(qrtkn);
      if (amount === undefined) return reply(400, { message: told(exchange, UNKNOWN) });
      prepared.delete(qrtkn);
      money.change(account, { balance: amount }, { transactionType: 'DEPOSIT' });
      return amount;
    }),
  );
}
