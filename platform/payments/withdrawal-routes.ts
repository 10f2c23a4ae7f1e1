import { randomInt, randomUUID } from 'node:crypto';
import { accepted, refused, told } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { type Names, namesOf } from '../texts/names.ts';
import { forUsers } from '../accounts/for-users.ts';

/** By these numbers clients ask for the bank accounts of one state. */
const STATUS_NAMES: Readonly<Record<string, string>> = {
  '-1': 'DENIED',
  '0': 'IN_PROGRESS',
  '1': 'VERIFIED',
  '2': 'VALID_NOT_VERIFIED',
};
/** The client then asks the user to prove who he is. */
const NOT_VERIFIED = 10567;

const SHOPS = [
  { betLocationCode: 'BG01', name: 'Korvan Zeleni venac', address: 'Zeleni venac 8', city: 'Beograd' },
  { betLocationCode: 'BG07', name: 'Korvan Cvetni trg', address: 'Njegoševa 2', city: 'Beograd' },
  { betLocationCode: 'NS02', name: 'Korvan Dunavska', address: 'Dunavska 14', city: 'Novi Sad' },
];

const TEXTS = {
  tooMuch: namesOf(
    'Na računu nema dovoljno novca.',
    'There is not enough money in your account.',
    'На сметката нема доволно пари.',
  ),
  notVerified: namesOf(
    'Račun nije verifikovan.',
    'Your account is not verified.',
    'Сметката не е потврдена.',
  ),
  waiting: namesOf(
    'Već imate zahtev za isplatu.',
    'A withdrawal of yours is waiting already.',
    'Веќе имате барање за исплата.',
    'Već imate zahtjev za isplatu.',
  ),
  received: namesOf(
    'Zahtev za isplatu je primljen.',
    'Your withdrawal request has been received.',
    'Барањето за исплата е примено.',
    'Zahtjev za isplatu je primljen.',
  ),
  soon: namesOf(
    'Novac možete podići za 15 minuta.',
    'You can collect the money in 15 minutes.',
    'Парите можете да ги подигнете за 15 минути.',
  ),
  cancelled: namesOf(
    'Zahtev je povučen.',
    'The request has been withdrawn.',
    'Барањето е повлечено.',
    'Zahtjev je povučen.',
  ),
  nothing: namesOf(
    'Nema zahteva za isplatu.',
    'There is no withdrawal request.',
    'Нема барање за исплата.',
    'Nema zahtjeva za isplatu.',
  ),
  wrongNumber: namesOf(
    'Broj računa nije ispravan.',
    'The account number is not valid.',
    'Бројот на сметката не е исправен.',
  ),
} satisfies Record<string, Names>;

/** How money leaves the account: the user's wish reserves it, and it goes when somebody hands it out. */
export function registerWithdrawals({
  vudo,
  steering,
  sessions,
  accounts,
  money,
  notifications,
}: Platform): void {
  vudo.get('/profile/locationsForWithdrawal.json', () => SHOPS);
  vudo.get('/locationForDisplay.json', () => SHOPS);
  vudo.get(
    '/profile/getActiveWithdrawalRequest.json',
    forUsers(sessions, ({ withdrawal }) => withdrawal),
  );

  vudo.post(
    '/profile/withdrawalRequest.html',
    forUsers(sessions, (account, exchange) => {
      const amount = Number(exchange.form().get('amount'));
      const refuse = (text: Names, code?: number) => ({ status: 'ERROR', code, msg: told(exchange, text) });
      if (account.info['documentStatus'] === 0) return refuse(TEXTS.notVerified, NOT_VERIFIED);
      if (account.withdrawal) return refuse(TEXTS.waiting);
      if (!(amount > 0 && amount <= money.available(account))) return refuse(TEXTS.tooMuch);

      account.withdrawal = { uuid: randomUUID(), amount, depositAccount: null, additionalInfo: null };
      money.change(account, { reserved: amount });
      const isAtShop = exchange.form().get('wdType') !== 'BACC';
      return {
        status: 'OK',
        code: isAtShop ? String(randomInt(100_000, 1_000_000)) : null,
        msg: told(exchange, TEXTS.received),
        delayMsg: isAtShop ? told(exchange, TEXTS.soon) : null,
      };
    }),
  );
  vudo.get(
    '/profile/withdrawalCancel.json',
    forUsers(sessions, (account, exchange) => {
      if (!account.withdrawal) return refused(told(exchange, TEXTS.nothing));
      money.change(account, { reserved: -account.withdrawal.amount });
      account.withdrawal = null;
      return accepted(null, told(exchange, TEXTS.cancelled));
    }),
  );
  /** Hands out what the user has asked for. */
  steering.post('/withdrawals/:username/pay', ({ params }) => {
    const account = accounts.byUsername(params['username']!);
    if (!account?.withdrawal) return { paid: 0 };
    const { amount } = account.withdrawal;
    account.withdrawal = null;
    money.change(account, { balance: -amount, reserved: -amount });
    notifications.send(account, 'WITHDRAWAL', { amount, accountType: 'INTERNET' });
    return { paid: amount };
  });

  vudo.get(
    '/profile/bankAccounts.json',
    forUsers(sessions, ({ bankAccounts }, { query }) => {
      const status = query.get('status');
      const wanted = status === null ? null : STATUS_NAMES[status];
      return accepted(
        bankAccounts.filter(({ verificationStatus }) => wanted === null || verificationStatus === wanted),
      );
    }),
  );
  vudo.get(
    '/profile/defaultBankAccount.json',
    forUsers(sessions, ({ bankAccounts }) => accepted(bankAccounts[0]?.bankAccount)),
  );
  vudo.post('/profile/checkBankAccountNumberFormat.html', (exchange) =>
    /^\d{15,18}$/.test(exchange.form().get('bankAccountNumber') ?? '')
      ? accepted()
      : refused(told(exchange, TEXTS.wrongNumber)),
  );
}
