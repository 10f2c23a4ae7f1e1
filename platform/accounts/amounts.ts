import type { Edition } from '../editions/edition.ts';

/** The currency as the operator writes it beside an amount. */
export function currencyText({ serverParameters }: Edition): string {
  const currency = String(serverParameters['B_VALUTA']![1]);
  return currency === 'din' ? 'RSD' : currency;
}

/** An amount as the operator writes it. */
export const amountText = (amount: number) =>
  amount.toLocaleString('de', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Half a cent counts as a whole one, also where a binary fraction falls just short of it. */
export function cents(amount: number): number {
  return Math.round(amount * 100 + 1e-6) / 100;
}
