import { randomInt } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';
import { isPayable } from './bank-accounts/bank-accounts.ts';
import { SHOPS } from './cash/shops.ts';

const TEXTS = {
  received: localizedText(
    'Zahtev za isplatu je primljen.',
    'Your withdrawal request has been received.',
    'Барањето за исплата е примено.',
    'Zahtjev za isplatu je primljen.',
  ),
  soon: localizedText(
    'Novac možete podići za 15 minuta.',
    'You can collect the money in 15 minutes.',
    'Парите можете да ги подигнете за 15 минути.',
  ),
  cancelled: localizedText(
    'Zahtev je povučen.',
    'The request has been cancelled.',
    'Барањето е повлечено.',
    'Zahtjev je povučen.',
  ),
  nothing: localizedText(
    'Nema zahteva za isplatu koji može da se povuče.',
    'There is no withdrawal request that can be cancelled.',
    'Нема барање за исплата што може да се повлече.',
    'Nema zahtjeva za isplatu koji može da se povuče.',
  ),
  wrongAnswer: localizedText(
    'Odgovor na tajno pitanje nije tačan.',
    'The answer to the secret question is not correct.',
    'Одговорот на тајното прашање не е точен.',
  ),
  wrongCashPoint: localizedText(
    'Na ovo mesto ne možemo da isplatimo novac.',
    "We can't pay out money there.",
    'Не можеме да исплатиме пари на ова место.',
    'Na ovo mjesto ne možemo da isplatimo novac.',
  ),
} satisfies Record<string, LocalizedText>;

/** Also sends the code as a notification, so that the user has it in the shop. */
const CODE_NOTIFICATION = {
  title: localizedText('Isplata na uplatnom mestu', 'Cash at a betting shop', 'Исплата на уплатно место'),
  body: localizedText(
    'Za isplatu {amount} pokažite kod {code}.',
    'To collect {amount}, show the code {code}.',
    'За исплата на {amount} покажете го кодот {code}.',
  ),
};

/** Information for the user before a withdrawal. */
const INFO: Readonly<Record<'shop' | 'bank', readonly LocalizedText[]>> = {
  shop: [
    localizedText(
      'Ponesite ličnu kartu ili pasoš.',
      'Bring your identity card or passport.',
      'Понесете лична карта или пасош.',
    ),
  ],
  bank: [
    localizedText(
      'Račun mora da glasi na vaše ime.',
      'The account must be in your own name.',
      'Сметката мора да биде на ваше име.',
    ),
  ],
};

/** Routes for withdrawals. A request reserves the amount; the money leaves the account when it is paid out. */
export function registerWithdrawals({
  vudo,
  steering,
  edition,
  sessions,
  accounts,
  withdrawals,
  notifications,
}: Platform): void {
  const setting = (name: string) => edition.serverParameters[name]?.[1];
  const asksSecretQuestion = setting('ENABLE_SECRET_QUESTION_FOR_WITHDRAWAL') === true;
  const [bankMin, bankMax] = ['MIN', 'MAX'].map((end) =>
    Number(setting(`VUDO_WITHDRAWAL_BANK_${end}_REQUEST_AMMOUNT`)),
  );
  const shops = SHOPS[edition.properties.instanceCode];

  vudo.get('/profile/locationsForWithdrawal.json', () => shops);
  vudo.get('/locationForDisplay.json', () => shops);
  vudo.get('/profile/infoForWithdrawal.json', (exchange) => {
    const destination = exchange.query.get('withdrawalOnBankAccount') === 'true' ? 'bank' : 'shop';
    return INFO[destination].map((text) => translateFor(exchange, text));
  });
  vudo.get(
    '/profile/getActiveWithdrawalRequest.json',
    forUsers(sessions, ({ withdrawal }) => withdrawal),
  );

  vudo.post(
    '/profile/withdrawalRequest.html',
    forUsers(sessions, (account, exchange) => {
      const form = exchange.form();
      const amount = Number(form.get('amount'));
      const isToBank = form.get('wdType') === 'BACC';
      const refuse = (text: LocalizedText, code?: number) => ({
        status: 'ERROR',
        code,
        msg: translateFor(exchange, text),
      });
      const refusal = isToBank
        ? withdrawals.refusalOf(account, amount, bankMin, bankMax)
        : withdrawals.refusalOf(account, amount);
      if (refusal) return refuse(refusal.text, refusal.code);
      const isPossible = isToBank
        ? account.bankAccounts.some((one) => isPayable(one) && one.bankAccount === form.get('bankAcc'))
        : shops.some(({ betLocationCode }) => betLocationCode === form.get('locationCode'));
      if (!isPossible) return refuse(TEXTS.wrongCashPoint);
      if (asksSecretQuestion && !isSecretAnswerCorrect(account, form)) return refuse(TEXTS.wrongAnswer);

      withdrawals.reserve(account, { amount });
      const msg = translateFor(exchange, TEXTS.received);
      if (isToBank) {
        withdrawals.scheduleTakeOver(account);
        return { status: 'OK', code: null, msg, delayMsg: null };
      }
      const code = String(randomInt(100_000, 1_000_000));
      notifications.send(account, 'DIRECT', { amount, code }, CODE_NOTIFICATION);
      return { status: 'OK', code, msg, delayMsg: translateFor(exchange, TEXTS.soon) };
    }),
  );
  vudo.get(
    '/profile/withdrawalCancel.json',
    forUsers(sessions, (account, exchange) => {
      // Only the operator's own withdrawals can be cancelled here, not those of a provider.
      const isCancellable = account.withdrawal?.depositAccount === null;
      if (!isCancellable) return refused(translateFor(exchange, TEXTS.nothing));
      withdrawals.release(account);
      return accepted(null, translateFor(exchange, TEXTS.cancelled));
    }),
  );

  /** Lets tests continue a withdrawal without waiting. */
  const steps: Readonly<Record<string, (account: Account) => unknown>> = {
    pay: (account) => ({ paid: withdrawals.pay(account) }),
    deny: (account) => ({ denied: withdrawals.deny(account) }),
    'take-over': (account) => withdrawals.takeOver(account),
  };
  for (const [name, step] of Object.entries(steps)) {
    steering.post(`/withdrawals/:username/${name}`, ({ params }) => {
      const account = accounts.byUsername(params['username']!);
      return (account && step(account)) ?? {};
    });
  }
}

/** Users without a secret question don't need to answer it. */
function isSecretAnswerCorrect({ details }: Account, form: URLSearchParams): boolean {
  const { secretQuestion, secretAnswer } = details;
  if (!secretQuestion || !secretAnswer) return true;
  const normal = (text: unknown) =>
    String(text ?? '')
      .trim()
      .toLowerCase();
  return form.get('question') === secretQuestion && normal(form.get('answer')) === normal(secretAnswer);
}
