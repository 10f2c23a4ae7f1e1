import { randomInt } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { currencyOf, isAmount } from '../accounts/amounts.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';

interface Transfer {
  readonly sender: Account;
  readonly amount: number;
  readonly until: number;
  receiver?: Account;
}

const TEXTS = {
  amount: localizedText(
    'Ovaj iznos ne može da se prenese.',
    'This amount cannot be transferred.',
    'Овој износ не може да се пренесе.',
  ),
  tooMuch: localizedText(
    'Na računu nema dovoljno novca.',
    'There is not enough money in the account.',
    'На сметката нема доволно пари.',
  ),
  unknown: localizedText(
    'Ovaj kod ne postoji ili više ne važi.',
    'This code does not exist, or is no longer valid.',
    'Овој код не постои или повеќе не важи.',
  ),
  own: localizedText(
    'Ovaj kod je vaš: pošaljite ga onome kome je novac namenjen.',
    'This is your own code. Send it to the person who should get the money.',
    'Овој код е ваш: испратете го на оној за кого се парите.',
    'Ovaj kod je vaš: pošaljite ga onome kome je novac namijenjen.',
  ),
  spent: localizedText(
    'Pošiljalac više nema toliko novca na računu.',
    'The sender no longer has enough money in their account.',
    'Испраќачот повеќе нема толку пари на сметката.',
  ),
  received: localizedText(
    'Ovaj novac ste već primili.',
    'You have already received this money.',
    'Овие пари веќе ги примивте.',
  ),
} satisfies Record<string, LocalizedText>;

/** Transfers between users: the sender gets a code, and the first user to enter it gets the money. */
export function registerTransfers({
  vudo,
  sessions,
  money,
  notifications,
  captcha,
  edition,
}: Platform): void {
  const transfers = new Map<string, Transfer>();
  const codeLifetime = Number(edition.serverParameters['VUDO_TRANSFER_CONFIRM_TIME']![1]) * 60_000;

  vudo.get(
    '/profile/transfer/:amount.json',
    forUsers(sessions, (sender, exchange) => {
      const refuse = (text: LocalizedText) => ({ vudoResponse: refused(translateFor(exchange, text)) });
      const amount = Number(exchange.params['amount']);
      if (!isAmount(amount)) return refuse(TEXTS.amount);
      if (amount > money.available(sender)) return refuse(TEXTS.tooMuch);
      const code = String(randomInt(1e9)).padStart(9, '0');
      transfers.set(code, { sender, amount, until: Date.now() + codeLifetime });
      return { vudoResponse: accepted(null, code) };
    }),
  );
  vudo.post(
    '/profile/transfer/confirm.html',
    forUsers(sessions, (receiver, exchange) => {
      const refuse = (text: LocalizedText) => ({
        vudoResponse: refused(translateFor(exchange, text)),
        transferRequest: null,
      });
      const form = exchange.form();
      if (!captcha.redeem(form.get('captcha'), 'registration'))
        return {
          vudoResponse: { vudoResponseStatus: 'CAPTCHA_ERROR', message: null },
          transferRequest: null,
        };
      const transfer = transfers.get(form.get('tan') ?? '');
      // If the response was lost, the user tries again and learns that the money has arrived.
      if (transfer?.receiver === receiver) return refuse(TEXTS.received);
      if (!transfer || transfer.receiver || transfer.until < Date.now()) return refuse(TEXTS.unknown);
      if (transfer.sender === receiver) return refuse(TEXTS.own);
      if (transfer.amount > money.available(transfer.sender)) return refuse(TEXTS.spent);
      money.change(transfer.sender, { balance: -transfer.amount });
      money.change(receiver, { balance: transfer.amount });
      notifications.send(receiver, 'TRANSFER_RECEIVED', { amount: transfer.amount });
      transfer.receiver = receiver;
      const currency = { ccy: currencyOf(edition) };
      return { vudoResponse: accepted(), transferRequest: { amount: transfer.amount, currency } };
    }),
  );
}
