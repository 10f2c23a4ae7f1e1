import { amountText } from '../../accounts/money.ts';
import { htmlPage } from '../../http/html-page.ts';
import { type Router, reply } from '../../http/router.ts';
import { OUTSIDE } from '../../outside/party-settings.ts';
import type { Platform } from '../../platform.ts';
import { type Names, nameIn, namesOf } from '../../texts/names.ts';
import type { CardDesk, CardOrder } from './card-desk.ts';
import { CANCELLED, type CardFields, readCard } from './test-cards.ts';

const TEXTS = {
  title: namesOf('Plaćanje karticom', 'Card payment', 'Плаќање со картичка'),
  pay: namesOf('Plati', 'Pay', 'Плати'),
  cancel: namesOf('Odustani', 'Cancel', 'Откажи'),
  unknown: namesOf('Ova uplata ne postoji.', 'There is no such payment.', 'Оваа уплата не постои.'),
};

const FIELDS: Readonly<Record<keyof CardFields, readonly [name: Names, autocomplete: string]>> = {
  number: [namesOf('Broj kartice', 'Card number', 'Број на картичка'), 'cc-number'],
  month: [namesOf('Mesec', 'Month', 'Месец', 'Mjesec'), 'cc-exp-month'],
  year: [namesOf('Godina', 'Year', 'Година'), 'cc-exp-year'],
  cvv: [namesOf('CVV', 'CVV', 'CVV'), 'cc-csc'],
};

/** Gives an order its page at the gateway, and says where that is. */
export type OpenCardPage = (order: CardOrder, returnTo: string) => string;

/** Plays the page of a gateway on which a card is typed in; its visitor is led back however the payment ends. */
export function registerCardPage(outside: Router, { edition }: Platform, desk: CardDesk): OpenCardPage {
  const language = edition.languages[0]!;
  const say = (name: keyof typeof TEXTS) => nameIn(TEXTS[name], language);
  const waysBack = new Map<string, string>();

  const pageOf = ({ amount }: CardOrder, wrong?: string) => {
    const fields = Object.entries(FIELDS).map(([name, [label, autocomplete]]) => {
      const mark = name === wrong ? ' aria-invalid="true" autofocus' : '';
      return `<label>${nameIn(label, language)} <input name="${name}" inputmode="numeric" autocomplete="${autocomplete}"${mark}></label><br>`;
    });
    const currency = edition.serverParameters['B_VALUTA']![1];
    return htmlPage(
      language,
      say('title'),
      `<p><b>${amountText(amount)} ${currency}</b></p>
  <form method="post">
    ${fields.join('\n    ')}
    <button class="button" name="answer" value="pay">${say('pay')}</button>
    <button class="button" name="answer" value="cancel">${say('cancel')}</button>
  </form>`,
    );
  };

  outside.get('/cards/orders/:uuid', ({ params }) => {
    const order = desk.order(params['uuid']);
    const returnTo = waysBack.get(params['uuid']!);
    if (!order || !returnTo) return reply(404, say('unknown'));
    return order.result ? reply(303, '', { Location: returnTo }) : pageOf(order);
  });
  outside.post('/cards/orders/:uuid', async (exchange) => {
    const order = desk.order(exchange.params['uuid']);
    const returnTo = waysBack.get(exchange.params['uuid']!);
    if (!order || !returnTo) return reply(404, say('unknown'));
    const { answer, number = '', month = '', year = '', cvv = '' } = Object.fromEntries(exchange.form());
    if (answer !== 'pay') {
      desk.book(order, CANCELLED);
      return reply(303, '', { Location: returnTo });
    }
    const card = readCard({ number, month, year, cvv });
    if (typeof card === 'string') return pageOf(order, card);
    const bank = await desk.charge(order, card, returnTo, exchange);
    return reply(303, '', { Location: 'checkAt' in bank ? bank.checkAt : returnTo });
  });

  return ({ uuid }, returnTo) => {
    waysBack.set(uuid, returnTo);
    return `${OUTSIDE}/cards/orders/${uuid}`;
  };
}
