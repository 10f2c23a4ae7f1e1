import { randomUUID } from 'node:crypto';
import { scriptReply } from '../../../http/browser-script.ts';
import { htmlReply } from '../../../http/html-page.ts';
import { type Router, reply } from '../../../http/router.ts';
import { type Card, isCardNumber, readCard } from '../test-cards.ts';
import { cardField, paymentScript } from './payment-script.ts';

/** Cards that were typed into the gateway's fields, by token. Each token works for one payment. */
export interface TypedCards {
  take(token: string): Card | undefined;
  /** Whether the CVV of a saved card has just been entered. Each entry works for one payment. */
  takeCvv(card: string): boolean;
}

const FIELD_STYLE = `body { margin: 0 }
  input { box-sizing: border-box; width: 100%; height: 100vh; padding: 0; border: 0; outline: 0; background: none; font: 16px system-ui }`;

/** Serves the gateway's script and the iframes with its fields. Requests need the operator's key. */
export function registerCardFields(gateway: Router, ownKey: string | undefined): TypedCards {
  const cards = new Map<string, Card>();
  const cvvs = new Set<string>();
  const wrong = (attribute: string) => ({ errors: [{ attribute }] });
  const addJsonRoute = (path: string, answer: (fields: Readonly<Record<string, string>>) => object) =>
    gateway.post(path, ({ json }) => {
      const fields = json<Record<string, string>>();
      return fields['key'] === ownKey ? answer(fields) : reply(401, wrong('key'));
    });

  gateway.get('/payment.js', () => scriptReply(paymentScript));
  gateway.get('/field', ({ query }) => {
    const [name, label, autocomplete] =
      query.get('field') === 'number' ? ['number', 'Card number', 'cc-number'] : ['cvv', 'CVV', 'cc-csc'];
    return htmlReply(`<!doctype html>
<meta charset="utf-8">
<style>
  ${FIELD_STYLE}
</style>
<input name="${name}" aria-label="${label}" inputmode="numeric" autocomplete="${autocomplete}">
<script>(${cardField})(${isCardNumber})</script>`);
  });
  addJsonRoute('/tokens', ({ number = '', month = '', year = '', cvv = '', card_holder: holder }) => {
    if (!holder?.trim()) return wrong('card_holder');
    const card = readCard({ number, month, year, cvv });
    if (typeof card === 'string') return wrong(card);
    const token = randomUUID();
    cards.set(token, card);
    return { token };
  });
  addJsonRoute('/cvv', ({ card = '', cvv = '' }) => {
    if (!/^\d{3}$/.test(cvv)) return wrong('cvv');
    cvvs.add(card);
    return {};
  });

  return {
    take(token) {
      const card = cards.get(token);
      cards.delete(token);
      return card;
    },
    takeCvv: (card) => cvvs.delete(card),
  };
}
