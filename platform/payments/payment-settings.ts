import type { EditionCode } from '../editions/edition.ts';
import { OUTSIDE } from '../outside/party-settings.ts';
import { outsidePage } from '../toolbar/menu-settings.ts';

interface WaysToPay {
  /** The server parameters that switch them on. */
  readonly switches: readonly string[];
  readonly cards: readonly ('dina' | 'mastercard' | 'visa')[];
  /** Those whose own site is linked. */
  readonly providers: readonly string[];
  readonly instanceParameters?: Readonly<Record<string, string>>;
}

const WAYS_TO_PAY: Record<EditionCode, WaysToPay> = {
  korrs: {
    switches: ['VUDO_ENABLE_CARD_PAYMENT', 'VUDO_ENABLE_SPINE_PAY'],
    cards: ['visa', 'mastercard', 'dina'],
    providers: ['tenfore', 'payspot'],
  },
  korme: {
    switches: ['VUDO_ENABLE_ALLSECURE', 'VUDO_ENABLE_VISA_PAYMENTS'],
    cards: ['visa', 'mastercard'],
    providers: ['allSecure'],
  },
  korba: {
    switches: ['VUDO_ENABLE_MONRI', 'VUDO_ENABLE_KLIKER', 'VUDO_ENABLE_XBON'],
    cards: ['visa', 'mastercard'],
    providers: ['monri'],
    instanceParameters: { monriComponentsScriptUrl: `${OUTSIDE}/cards/components.js` },
  },
  kormk: {
    switches: ['VUDO_ENABLE_ALTAPAY_PAYMENT', 'VUDO_ENABLE_CARD_PAYMENT'],
    cards: ['visa', 'mastercard'],
    providers: ['altaPay'],
  },
};

/** The ways to pay of the editions' countries, and the marks of those behind them. */
export function paymentSettings(editions: readonly EditionCode[]) {
  const ways = editions.map((edition) => WAYS_TO_PAY[edition]);
  const cards = new Set(ways.flatMap((way) => way.cards));
  const switches = ways.flatMap((way) => way.switches);
  const providers = ways.flatMap((way) => way.providers);
  return {
    instanceParameters: {
      ...Object.assign({}, ...ways.map((way) => way.instanceParameters)),
      ...Object.fromEntries(
        providers.map((name) => [`paymentSites.${name}`, outsidePage('payment-provider')]),
      ),
      cardBrandTokens: [...cards].map((card) => `${card};card;${outsidePage(card)}`).join('#'),
    },
    serverParameters: Object.fromEntries(switches.map((name) => [name, ['B', true] as const])),
  };
}
