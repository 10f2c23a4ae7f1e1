import { convertCurrency } from '../../core/settings/convert-currency';

export interface AleaWidget {
  readonly widgetUrl: string;
  /** Where a tap on the widget leads, if anywhere. */
  readonly hrefUrl: string | null;
}

/** The frame's own edge, and one jackpot in it. */
const ROCKETMAN_EDGE = 64;
const ROCKETMAN_JACKPOT = 54;

export function rocketmanAddress(address: string, currency: string, language: string): string {
  return `${address.replace('$ccy$', () => convertCurrency(currency))}&lang=${encodeURIComponent(language)}`;
}

/** The address names every jackpot to show by one character. */
export function rocketmanHeight(address: string): number {
  const jackpots = /jackpots=([^&]*)/.exec(address)?.[1] ?? '';
  return ROCKETMAN_EDGE + jackpots.length * ROCKETMAN_JACKPOT;
}

/** The parameter holds an address and, after a semicolon, a link; the widget wants the currency as it stands. */
export function aleaWidget(parameter: string, currency: string, instanceCode: string): AleaWidget | null {
  const [address, link] = parameter.trim().split(';');
  const widgetUrl = address!.replace('$ccy$', () => currency).replace('$instnce$', () => instanceCode);
  return widgetUrl ? { widgetUrl, hrefUrl: link || null } : null;
}
