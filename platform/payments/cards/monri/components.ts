import { type Router, reply } from '../../../http/router.ts';
import type { CardDesk, CardOrder, CardResult, SavedCard } from '../card-desk.ts';
import { isCardNumber, readCard } from '../test-cards.ts';
import { cardFields } from './card-fields.ts';
import { componentScript } from './component-script.ts';

/** A payment that waits for its card in the client's own page. */
export interface OpenPayment {
  readonly order: CardOrder;
  readonly savedCard: SavedCard | undefined;
}

interface Parts {
  readonly desk: CardDesk;
  /** By the secrets that the platform has handed out. */
  readonly secrets: ReadonlyMap<string, OpenPayment>;
  readonly currency: string;
  /** What the gateway says of a card that does not exist. */
  readonly wrongCard: string;
}

const SCRIPT = { 'Content-Type': 'text/javascript; charset=utf-8' };
const PAGE = { 'Content-Type': 'text/html; charset=utf-8' };

/** Plays the gateway's script and the frame with its card fields: what is typed there goes to the gateway alone. */
export function registerComponents(outside: Router, { desk, secrets, currency, wrongCard }: Parts): void {
  const components = outside.below('/cards');
  const resultOf = ({ amount, uuid }: CardOrder, { isPaid, date, words }: CardResult) => ({
    status: isPaid ? 'approved' : 'declined',
    response_message: words,
    amount: Math.round(amount * 100),
    currency,
    order_number: uuid,
    created_at: new Date(date).toISOString(),
  });

  components.get('/components.js', () => reply(200, `(${componentScript})(document.currentScript);`, SCRIPT));
  components.get('/fields/:secret', ({ params }) => {
    const payment = secrets.get(params['secret']!);
    if (!payment) return reply(404, 'There is no such payment');
    const saved = JSON.stringify(payment.savedCard?.maskedNumber ?? null);
    const script = `${isCardNumber}; (${cardFields})(${saved}, isCardNumber);`;
    return reply(200, `<!doctype html><meta charset="utf-8"><body><script>${script}</script>`, PAGE);
  });
  components.post('/fields/:secret', async (exchange) => {
    const payment = secrets.get(exchange.params['secret']!);
    if (!payment) return reply(404, 'There is no such payment');
    const { order, savedCard } = payment;
    const { isSaved, ...fields } = exchange.json<
      Record<'number' | 'month' | 'year' | 'cvv', string> & { isSaved?: boolean }
    >();
    const card = savedCard ?? readCard(fields);
    if (typeof card === 'string') return { error: { message: wrongCard } };
    if (isSaved) desk.save(order, card);
    const answer = await desk.charge(
      order,
      card,
      `/outside/cards/fields/${exchange.params['secret']}/result`,
      exchange,
    );
    return 'checkAt' in answer ? answer : { result: resultOf(order, answer.result) };
  });
  /** Where the bank's page leads back to. */
  components.get('/fields/:secret/result', ({ params }) => {
    const { order } = secrets.get(params['secret']!) ?? {};
    if (!order?.result) return reply(404, 'There is no such payment');
    const told = JSON.stringify({ result: resultOf(order, order.result) });
    return reply(200, `<!doctype html><script>parent.postMessage(${told}, '*');</script>`, PAGE);
  });
}
