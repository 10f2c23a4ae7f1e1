/*
 * Lets a cardholder confirm or refuse a pending card payment and passes the answer on. Both routes
 * look up the confirmation that `charge` stored under the order's uuid, and answer 404 if there is
 * none. GET shows the amount and the masked number, POST records the outcome and sends the browser
 * back to the gateway. The state is all in the shared `CardPayments`.
 */
import { moneyText } from '../../accounts/amounts.ts';
import { htmlPage } from '../../http/html-page.ts';
import { type Router, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { translate, localizedText } from '../../texts/localized-text.ts';
import type { CardPayments } from './card-payments.ts';
import { CANCELLED } from './test-cards.ts';

const TEXTS = {
  title: localizedText('Potvrda plaćanja', 'Confirm the payment', 'Потврда на плаќањето'),
  confirm: localizedText('Potvrdi', 'Confirm', 'Потврди'),
  refuse: localizedText('Odustani', 'Cancel', 'Откажи'),
  unknown: localizedText('Ova uplata ne postoji.', 'This payment does not exist.', 'Оваа уплата не постои.'),
};

/** Stand-in for the bank's page, where the cardholder confirms a payment, even if the client is closed. */
export function registerBankPage(external: Router, { edition }: Platform, cardPayments: CardPayments): void {
  const language = edition.defaultLanguage;
  const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], language);

  external.get('/bank/:uuid', ({ params }) => {
    const check = cardPayments.check(params['uuid']!);
    if (!check) return reply(404, textOf('unknown'));
    const { order, card } = check;
    return htmlPage(
      language,
      textOf('title'),
      `<p><b>${moneyText(order.amount, edition)}</b><br>${card.maskedNumber}</p>
  <form method="post">
    <button class="button" name="answer" value="confirm">${textOf('confirm')}</button>
    <button class="button" name="answer" value="refuse">${textOf('refuse')}</button>
  </form>`,
    );
  });
  external.post('/bank/:uuid', ({ params, form }) => {
    const check = cardPayments.check(params['uuid']!);
    if (!check) return reply(404, textOf('unknown'));
    // Anything but `confirm`, even a missing answer, cancels. Confirming doesn't guarantee a
    // payment: `recordResult` still applies the expiry and the limits, and a repeated post gets
    // the first result.
    cardPayments.recordResult(check.order, form().get('answer') === 'confirm' ? check.code : CANCELLED);
    // 303 makes the browser fetch the next page with GET.
    return reply(303, '', { Location: check.returnTo });
  });
}
