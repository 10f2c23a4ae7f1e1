import { randomUUID } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import { currencyText, moneyText } from '../accounts/amounts.ts';
import { htmlPage } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate, localizedText } from '../texts/localized-text.ts';
import { createDepositCheck } from './deposit-limits.ts';

interface Payment {
  readonly account: Account;
  /** Payment provider in the notification of the deposit. */
  readonly depositAccount: string;
  readonly title: LocalizedText;
  /** If missing, the user enters the amount on the page. */
  readonly amount?: number;
  /** Page to return to after the payment. */
  readonly returnTo?: string;
  state?: 'paid' | 'refused';
}

const TEXTS = {
  pay: localizedText('Plati', 'Pay', 'Плати'),
  refuse: localizedText('Odustani', 'Cancel', 'Откажи'),
  amount: localizedText('Iznos', 'Amount', 'Износ'),
  paid: localizedText('Uplata je prošla.', 'The money has been paid.', 'Уплатата помина.'),
  refused: localizedText('Ništa nije uplaćeno.', 'Nothing has been paid.', 'Ништо не е уплатено.'),
  unknown: localizedText('Ova uplata ne postoji.', 'This payment does not exist.', 'Оваа уплата не постои.'),
};

/** Creates a page for a payment and returns its address. */
export type OpenPaymentPage = (payment: Payment) => string;

/** Stand-in for the page of a wallet, bank or terminal, where the user pays or cancels. */
export function registerPaymentPage(external: Router, platform: Platform): OpenPaymentPage {
  const { edition, money } = platform;
  const refusalOf = createDepositCheck(platform);
  const payments = new Map<string, Payment>();
  const language = edition.defaultLanguage;
  const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], language);

  const pageOf = ({ title, amount, state }: Payment, refusal?: LocalizedText) => {
    const sum = amount
      ? `<p><b>${moneyText(amount, edition)}</b></p>`
      : `<p><label>${textOf('amount')} <input name="amount" type="number" min="1" step="0.01" required></label> ${currencyText(edition)}</p>`;
    const form = `<form method="post">
    ${refusal ? `<p role="alert">${translate(refusal, language)}</p>` : ''}
    ${sum}
    <button class="button" name="answer" value="pay">${textOf('pay')}</button>
    <button class="button" name="answer" value="refuse" formnovalidate>${textOf('refuse')}</button>
  </form>`;
    return htmlPage(language, translate(title, language), state ? `<p>${textOf(state)}</p>` : form);
  };

  external.get('/payments/:uuid', ({ params }) => {
    const payment = payments.get(params['uuid']!);
    return payment ? pageOf(payment) : reply(404, textOf('unknown'));
  });
  external.post('/payments/:uuid', (exchange) => {
    const payment = payments.get(exchange.params['uuid']!);
    if (!payment) return reply(404, textOf('unknown'));
    const form = exchange.form();
    const amount = payment.amount ?? Number(form.get('amount'));
    const isPaid = form.get('answer') === 'pay';
    if (!payment.state && isPaid) {
      const refusal = refusalOf(payment.account, amount);
      if (refusal) return pageOf(payment, refusal);
      money.deposit(payment.account, amount, { depositAccount: payment.depositAccount });
    }
    payment.state ??= isPaid ? 'paid' : 'refused';
    return payment.returnTo ? reply(303, '', { Location: payment.returnTo }) : pageOf(payment);
  });

  return (payment) => {
    const uuid = randomUUID();
    payments.set(uuid, payment);
    return `${EXTERNAL_PATH}/payments/${uuid}`;
  };
}
