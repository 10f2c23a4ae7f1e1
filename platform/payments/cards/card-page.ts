import { moneyText } from '../../accounts/amounts.ts';
import { htmlPage } from '../../http/html-page.ts';
import { type Router, reply } from '../../http/router.ts';
import { OUTSIDE } from '../../outside/party-settings.ts';
import type { Platform } from '../../platform.ts';
import { type Names, nameIn, namesOf } from '../../texts/names.ts';
import type { CardDesk, CardOrder, SavedCard } from './card-desk.ts';
import { CANCELLED, type CardFields, readCard } from './test-cards.ts';

const TEXTS = {
  title: namesOf('Plaćanje karticom', 'Card payment', 'Плаќање со картичка'),
  pay: namesOf('Plati', 'Pay', 'Плати'),
  cancel: namesOf('Odustani', 'Cancel', 'Откажи'),
  newCard: namesOf('Nova kartica', 'New card', 'Нова картичка'),
  save: namesOf('Sačuvaj karticu', 'Save the card', 'Зачувај ја картичката'),
  unknown: namesOf('Ova uplata ne postoji.', 'There is no such payment.', 'Оваа уплата не постои.'),
};

const FIELDS: Readonly<Record<keyof CardFields, readonly [name: Names, autocomplete: string]>> = {
  number: [namesOf('Broj kartice', 'Card number', 'Број на картичка'), 'cc-number'],
  month: [namesOf('Mesec', 'Month', 'Месец', 'Mjesec'), 'cc-exp-month'],
  year: [namesOf('Godina', 'Year', 'Година'), 'cc-exp-year'],
  cvv: [namesOf('CVV', 'CVV', 'CVV'), 'cc-csc'],
};

/**
 * Creates the gateway's page for an order and returns its address. `saved` are the user's cards, if the gateway
 * can save cards.
 */
export type OpenCardPage = (order: CardOrder, returnTo: string, saved?: readonly SavedCard[]) => string;

interface OpenPage {
  readonly returnTo: string;
  readonly saved?: readonly SavedCard[];
}

/** Stand-in for a gateway's page with the card form. The user returns to the client whatever the result is. */
export function registerCardPage(outside: Router, { edition }: Platform, desk: CardDesk): OpenCardPage {
  const language = edition.languages[0]!;
  const say = (name: keyof typeof TEXTS) => nameIn(TEXTS[name], language);
  const pages = new Map<string, OpenPage>();

  /** A new card is the last option, so that a saved one is selected by default. */
  const choicesOf = (saved: readonly SavedCard[]) =>
    [...saved, { token: '', maskedNumber: say('newCard') }].map(
      ({ token, maskedNumber }, i) =>
        `<label><input type="radio" name="token" value="${token}"${i ? '' : ' checked'}> ${maskedNumber}</label><br>`,
    );
  const pageOf = ({ amount }: CardOrder, { saved }: OpenPage, wrong?: string) => {
    const fields = Object.entries(FIELDS).map(([name, [label, autocomplete]]) => {
      const mark = name === wrong ? ' aria-invalid="true" autofocus' : '';
      return `<label>${nameIn(label, language)} <input name="${name}" inputmode="numeric" autocomplete="${autocomplete}"${mark}></label><br>`;
    });
    return htmlPage(
      language,
      say('title'),
      `<p><b>${moneyText(amount, edition)}</b></p>
  <form method="post">
    ${[...(saved?.length ? choicesOf(saved) : []), ...fields].join('\n    ')}
    ${saved ? `<label><input type="checkbox" name="save">${say('save')}</label>` : ''}
    <button class="button" name="answer" value="pay">${say('pay')}</button>
    <button class="button" name="answer" value="cancel">${say('cancel')}</button>
  </form>`,
    );
  };

  outside.get('/cards/orders/:uuid', ({ params }) => {
    const order = desk.order(params['uuid']);
    const page = pages.get(params['uuid']!);
    if (!order || !page) return reply(404, say('unknown'));
    return order.result ? reply(303, '', { Location: page.returnTo }) : pageOf(order, page);
  });
  outside.post('/cards/orders/:uuid', async (exchange) => {
    const order = desk.order(exchange.params['uuid']);
    const page = pages.get(exchange.params['uuid']!);
    if (!order || !page) return reply(404, say('unknown'));
    const { returnTo, saved = [] } = page;
    const typed = Object.fromEntries(exchange.form());
    const { answer, token, save, number = '', month = '', year = '', cvv = '' } = typed;
    if (answer !== 'pay') {
      desk.book(order, CANCELLED);
      return reply(303, '', { Location: returnTo });
    }
    const card = saved.find((one) => one.token === token) ?? readCard({ number, month, year, cvv });
    if (typeof card === 'string') return pageOf(order, page, card);
    if (save && page.saved) desk.save(order, card);
    const bank = await desk.charge(order, card, returnTo, exchange);
    return reply(303, '', { Location: 'checkAt' in bank ? bank.checkAt : returnTo });
  });

  return ({ uuid }, returnTo, saved) => {
    pages.set(uuid, { returnTo, saved });
    return `${OUTSIDE}/cards/orders/${uuid}`;
  };
}
