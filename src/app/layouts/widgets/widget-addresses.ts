import { convertCurrency } from '../../core/settings/convert-currency';

export interface AleaWidget {
  readonly widgetUrl: string;
  /** Page that a click on the widget opens, or `null`. */
  readonly hrefUrl: string | null;
}

/** In px: the space around the jackpots, and the height of one jackpot. */
const ROCKETMAN_EDGE = 64;
const ROCKETMAN_JACKPOT_HEIGHT = 54;

export function rocketmanAddress(address: string, currency: string, language: string): string {
  return `${address.replace('$ccy$', () => convertCurrency(currency))}&lang=${encodeURIComponent(language)}`;
}

/** Returns the height in px. The `jackpots` parameter of the URL has one character per jackpot. */
export function rocketmanHeight(address: string): number {
  const jackpots = /jackpots=([^&]*)/.exec(address)?.[1] ?? '';
  return ROCKETMAN_EDGE + jackpots.length * ROCKETMAN_JACKPOT_HEIGHT;
}

/**
 * Parses "URL;link", where the link is optional. The widget expects the currency as the platform spells it
 * ("din").
 */
export function aleaWidget(parameter: string, currency: string, instanceCode: string): AleaWidget | null {
  const [address, link] = parameter.trim().split(';');
  const widgetUrl = address!.replace('$ccy$', () => currency).replace('$instnce$', () => instanceCode);
  return widgetUrl ? { widgetUrl, hrefUrl: link || null } : null;
}
