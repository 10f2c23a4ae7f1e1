/*
 * Shows the form on which a user enters a card or picks a saved one, and has the payment charged.
 * `registerCardPage` adds the routes once and returns the function with which a gateway creates
 * the page of an order; before that call the address gives 404. Pages are kept in a map by order
 * uuid, while the result is on the order itself. A posted form ends in a cancellation, the same
 * form with a marked field, the bank's page or the return address.
 */
import { moneyText } from '../../accounts/amounts.ts';
import { htmlPage } from '../../http/html-page.ts';
import { type Router, reply } from '../../http/router.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import type { Platform } from '../../platform.ts';
import { type LocalizedText, translate, localizedText } from '../../texts/localized-text.ts';
import type { CardPayments, CardOrder, SavedCard } from './card-payments.ts';
import { CANCELLED, type CardFields, readCard } from './test-cards.ts';

const TEXTS = {
  title: localizedText('Plaćanje karticom', 'Card payment', 'Плаќање со картичка'),
  pay: localizedText('Plati', 'Pay', 'Плати'),
  cancel: localizedText('Odustani', 'Cancel', 'Откажи'),
  newCard: localizedText('Nova kartica', 'New card', 'Нова картичка'),
  save: localizedText('Sačuvaj karticu', 'Save the card', 'Зачувај ја картичката'),
  unknown: localizedText('Ova uplata ne postoji.', 'This payment does not exist.', 'Оваа уплата не постои.'),
};

/**
 * The inputs appear in this order. The keys serve as input names and are also what `readCard`
 * returns for a wrong field, which is how the page finds the input to mark.
 */
const FIELDS: Readonly<Record<keyof CardFields, readonly [name: LocalizedText, autocomplete: string]>> = {
  number: [localizedText('Broj kartice', 'Card number', 'Број на картичка'), 'cc-number'],
  month: [localizedText('Mesec', 'Month', 'Месец', 'Mjesec'), 'cc-exp-month'],
  year: [localizedText('Godina', 'Year', 'Година'), 'cc-exp-year'],
  cvv: [localizedText('CVV', 'CVV', 'CVV'), 'cc-csc'],
};

/**
 * Creates the gateway's page for an order and returns its address. `saved` are the user's cards, if the gateway
 * can save cards.
 */
export type OpenCardPage = (order: CardOrder, returnTo: string, saved?: readonly SavedCard[]) => string;

interface OpenPage {
  readonly order: CardOrder;
  readonly returnTo: string;
  /**
   * If undefined, the page has no checkbox for saving. An empty list shows the checkbox, but no
   * choice of cards.
   */
  readonly saved?: readonly SavedCard[];
}

/** Stand-in for a gateway's page with the card form. The user returns to the client whatever the result is. */
export function registerCardPage(
  external: Router,
  { edition }: Platform,
  cardPayments: CardPayments,
): OpenCardPage {
  const language = edition.defaultLanguage;
  const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], language);
  // Entries stay after the payment, so that a later visit still leads back to the client.
  const pages = new Map<string, OpenPage>();

  /** A new card is the last option, so that a saved one is selected by default. */
  const choicesOf = (saved: readonly SavedCard[]) =>
    [...saved, { token: '', maskedNumber: textOf('newCard') }].map(
      ({ token, maskedNumber }, i) =>
        `<label><input type="radio" name="token" value="${token}"${i ? '' : ' checked'}> ${maskedNumber}</label><br>`,
    );
  // With `invalidField` the form comes back without the typed values, and that input is marked and
  // focused.
  const pageOf = ({ order, saved }: OpenPage, invalidField?: string) => {
    const fields = Object.entries(FIELDS).map(([name, [label, autocomplete]]) => {
      const mark = name === invalidField ? ' aria-invalid="true" autofocus' : '';
      return `<label>${translate(label, language)} <input name="${name}" inputmode="numeric" autocomplete="${autocomplete}"${mark}></label><br>`;
    });
    return htmlPage(
      language,
      textOf('title'),
      `<p><b>${moneyText(order.amount, edition)}</b></p>
  <form method="post">
    ${[...(saved?.length ? choicesOf(saved) : []), ...fields].join('\n    ')}
    ${saved ? `<label><input type="checkbox" name="save">${textOf('save')}</label>` : ''}
    <button class="button" name="answer" value="pay">${textOf('pay')}</button>
    <button class="button" name="answer" value="cancel">${textOf('cancel')}</button>
  </form>`,
    );
  };

  external.get('/cards/orders/:uuid', ({ params }) => {
    const page = pages.get(params['uuid']!);
    if (!page) return reply(404, textOf('unknown'));
    // Once there is a result, reloading the page can't start another payment.
    return page.order.result ? reply(303, '', { Location: page.returnTo }) : pageOf(page);
  });
  external.post('/cards/orders/:uuid', async (exchange) => {
    const page = pages.get(exchange.params['uuid']!);
    if (!page) return reply(404, textOf('unknown'));
    const { order, returnTo, saved = [] } = page;
    const typed = Object.fromEntries(exchange.form());
    const { answer, token, save, number = '', month = '', year = '', cvv = '' } = typed;
    // A missing answer counts as cancelled too. The result is recorded before the redirect, so the
    // client finds a final status.
    if (answer !== 'pay') {
      cardPayments.recordResult(order, CANCELLED);
      return reply(303, '', { Location: returnTo });
    }
    // The option for a new card matches no saved token, so the typed fields are read. If a saved
    // card matches, they aren't.
    const card = saved.find((one) => one.token === token) ?? readCard({ number, month, year, cvv });
    // A string names the wrong field. Nothing is recorded, so the user can try again with the same
    // order.
    if (typeof card === 'string') return pageOf(page, card);
    // Has to precede `charge`, which may record the result at once, and the card is saved at that
    // moment. `page.saved` is tested because the local `saved` is a list even where the gateway
    // can't save cards.
    if (save && page.saved) order.cardToSave = card;
    // For some test cards this never resolves, and no redirect follows.
    const bank = await cardPayments.charge(order, card, returnTo, exchange);
    return reply(303, '', { Location: 'checkAt' in bank ? bank.checkAt : returnTo });
  });

  return (order, returnTo, saved) => {
    // Opening the page again for the same order replaces its entry.
    pages.set(order.uuid, { order, returnTo, saved });
    return `${EXTERNAL_PATH}/cards/orders/${order.uuid}`;
  };
}
