import { randomInt, randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { translateFor } from '../../http/envelope.ts';
import type { Exchange } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import { createDepositCheck } from '../deposit-limits.ts';
import { NO_WALLET, isWallet } from './mpay-wallets.ts';

const PAID = 0;
const WAITING = 1;
const CANCELLED = 2;

/** How long a password is valid, in milliseconds, and after how many wrong entries the deposit is cancelled. */
const PASSWORD_LIFETIME = 300_000;
const MAX_MISTAKES = 3;

interface Deposit {
  readonly uuid: string;
  readonly amount: number;
  readonly requestDate: number;
  readonly password: string;
  status: number;
  mistakes: number;
}

const TEXTS = {
  sent: localizedText(
    'Jednokratnu lozinku smo poslali na vaš telefon. Unesite je da biste potvrdili uplatu.',
    'We have sent a one-time password to your phone. Enter it to confirm the deposit.',
    'Еднократната лозинка е испратена на вашиот телефон. Внесете ја за да ја потврдите уплатата.',
  ),
  wrong: localizedText('Lozinka nije ispravna.', 'The password is not correct.', 'Лозинката не е точна.'),
  late: localizedText(
    'Ova uplata više ne može da se potvrdi. Pošaljite nov zahtev.',
    'This deposit can no longer be confirmed. Please send a new request.',
    'Оваа уплата повеќе не може да се потврди. Испратете ново барање.',
    'Ova uplata više ne može da se potvrdi. Pošaljite nov zahtjev.',
  ),
} satisfies Record<string, LocalizedText>;

/** Deposits from a phone wallet. The user confirms them with a password that is sent to their phone. */
export function registerMpayDeposits(platform: Platform): void {
  const { vudo, steering, sessions, accounts, money } = platform;
  const refusalOf = createDepositCheck(
    platform,
    'VUDO_MIN_MPAY_DEPOSIT_AMOUNT',
    'VUDO_MAX_MPAY_DEPOSIT_AMOUNT',
  );
  const all = new WeakMap<Account, Deposit[]>();
  const answer = (exchange: Exchange, resp: number, text: LocalizedText) => ({
    resp,
    msg: translateFor(exchange, text),
  });

  /** Newest first. Deposits that weren't confirmed in time are cancelled. */
  const depositsOf = (account: Account): readonly Deposit[] => {
    const deposits = all.get(account) ?? [];
    for (const deposit of deposits)
      if (deposit.status === WAITING && Date.now() > deposit.requestDate + PASSWORD_LIFETIME)
        deposit.status = CANCELLED;
    return deposits;
  };

  vudo.post(
    '/mpay/deposit/create.json',
    forUsers(sessions, (account, exchange) => {
      const { amount, phoneNumber } = exchange.json<{ amount: number; phoneNumber: unknown }>();
      const refusal = refusalOf(account, amount);
      if (refusal) return answer(exchange, 1, refusal);
      if (!isWallet(phoneNumber)) return answer(exchange, 2, NO_WALLET);
      const password = String(randomInt(100_000, 1_000_000));
      const deposit = {
        uuid: randomUUID(),
        amount,
        requestDate: Date.now(),
        password,
        status: WAITING,
        mistakes: 0,
      };
      all.set(account, [deposit, ...depositsOf(account)]);
      console.log(`Message to ${phoneNumber}: the password of your deposit is ${password}`);
      return answer(exchange, 0, TEXTS.sent);
    }),
  );
  vudo.post(
    '/mpay/deposit/confirm.json',
    forUsers(sessions, (account, exchange) => {
      const { depositUuid, otp } = exchange.json<Record<string, unknown>>();
      const deposit = depositsOf(account).find(({ uuid }) => uuid === depositUuid);
      if (!deposit || deposit.status === CANCELLED) return answer(exchange, 3, TEXTS.late);
      if (otp !== deposit.password) {
        deposit.mistakes++;
        if (deposit.status === WAITING && deposit.mistakes >= MAX_MISTAKES) deposit.status = CANCELLED;
        return answer(exchange, 4, TEXTS.wrong);
      }
      // If the response was lost, the user can confirm again, but pays only once.
      if (deposit.status === WAITING) {
        const refusal = refusalOf(account, deposit.amount);
        if (refusal) return answer(exchange, 1, refusal);
        deposit.status = PAID;
        money.deposit(account, deposit.amount, { depositAccount: 'MPAY', depositUuid: deposit.uuid });
      }
      return { resp: 0, msg: '' };
    }),
  );
  vudo.get(
    '/mpay/deposit/all.json',
    forUsers(sessions, (account) =>
      depositsOf(account).map(({ uuid, amount, status, requestDate }) => ({
        uuid,
        amount,
        status,
        requestDate,
      })),
    ),
  );

  /** Returns the password that was sent to the user's phone. */
  steering.post('/mpay/:username/password', ({ params }) => {
    const account = accounts.byUsername(params['username']!);
    return { password: account && all.get(account)?.[0]?.password };
  });
}
