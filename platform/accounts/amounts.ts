import type { Edition } from '../editions/edition.ts';

/** As the platform names it in its records. */
export const currencyOf = ({ serverParameters }: Edition) => String(serverParameters['B_VALUTA']![1]);

/** As the operator writes it beside an amount. */
export function currencyText(edition: Edition): string {
  const currency = currencyOf(edition);
  return currency === 'din' ? 'RSD' : currency;
}

/** An amount as the operator writes it. */
export const amountText = (amount: number) =>
  amount.toLocaleString('de', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

export const moneyText = (amount: number, edition: Edition) =>
  `${amountText(amount)} ${currencyText(edition)}`;

/** Half a cent counts as a whole one, also where a binary fraction falls just short of it. */
export function cents(amount: number): number {
  return Math.round(amount * 100 + 1e-6) / 100;
}
