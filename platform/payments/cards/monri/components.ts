import { scriptReply } from '../../../http/browser-script.ts';
import { htmlReply } from '../../../http/html-page.ts';
import { type Router, reply } from '../../../http/router.ts';
import { EXTERNAL_PATH } from '../../../third-party/third-party-settings.ts';
import type { CardPayments, CardOrder, CardResult, SavedCard } from '../card-payments.ts';
import { type CardFields, isCardNumber, readCard } from '../test-cards.ts';
import { cardFields } from './card-fields.ts';
import { componentScript } from './component-script.ts';

/** A payment for which the card is entered in the client's page. */
export interface OpenPayment {
  readonly order: CardOrder;
  readonly savedCard: SavedCard | undefined;
}

interface Parts {
  readonly cardPayments: CardPayments;
  /** Payments by the secrets that the platform has issued. */
  readonly secrets: ReadonlyMap<string, OpenPayment>;
  readonly currency: string;
  /** Error message for an invalid card. */
  readonly wrongCard: string;
}

/** Stand-in for the gateway's script and its card fields. The card data goes only to the gateway. */
export function registerComponents(
  external: Router,
  { cardPayments, secrets, currency, wrongCard }: Parts,
): void {
  const components = external.withPrefix('/cards');
  const resultOf = ({ amount, uuid }: CardOrder, { isPaid, date, bankMessage }: CardResult) => ({
    status: isPaid ? 'approved' : 'declined',
    response_message: bankMessage,
    amount: Math.round(amount * 100),
    currency,
    order_number: uuid,
    created_at: new Date(date).toISOString(),
  });

  components.get('/components.js', () => scriptReply(componentScript));
  components.get('/fields/:secret', ({ params }) => {
    const payment = secrets.get(params['secret']!);
    if (!payment) return reply(404, 'There is no such payment');
    const saved = JSON.stringify(payment.savedCard?.maskedNumber ?? null);
    const script = `${isCardNumber}; (${cardFields})(${saved}, isCardNumber);`;
    return htmlReply(`<!doctype html><meta charset="utf-8"><body><script>${script}</script>`);
  });
  components.post('/fields/:secret', async (exchange) => {
    const payment = secrets.get(exchange.params['secret']!);
    if (!payment) return reply(404, 'There is no such payment');
    const { order, savedCard } = payment;
    const { isSaved, ...fields } = exchange.json<CardFields & { readonly isSaved?: boolean }>();
    const card = savedCard ?? readCard(fields);
    if (typeof card === 'string') return { error: { message: wrongCard } };
    if (isSaved) order.cardToSave = card;
    const resultPage = `${EXTERNAL_PATH}/cards/fields/${exchange.params['secret']}/result`;
    const response = await cardPayments.charge(order, card, resultPage, exchange);
    return 'checkAt' in response ? response : { result: resultOf(order, response.result) };
  });
  /** The bank's page redirects here. */
  components.get('/fields/:secret/result', ({ params }) => {
    const { order } = secrets.get(params['secret']!) ?? {};
    if (!order?.result) return reply(404, 'There is no such payment');
    const message = JSON.stringify({ result: resultOf(order, order.result) });
    return htmlReply(`<!doctype html><script>parent.postMessage(${message}, '*');</script>`);
  });
}
