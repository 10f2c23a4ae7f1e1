import type { Edition } from '../editions/edition.ts';

/** Currency as in the platform's records, such as "din". */
export const currencyOf = ({ serverParameters }: Edition) => String(serverParameters['B_VALUTA']![1]);

/** Currency as it is shown beside an amount, such as "RSD". */
export function currencyText(edition: Edition): string {
  const currency = currencyOf(edition);
  return currency === 'din' ? 'RSD' : currency;
}

/** Formats an amount for texts, such as "1.234,50". */
export const amountText = (amount: number) =>
  amount.toLocaleString('de', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

export const moneyText = (amount: number, edition: Edition) =>
  `${amountText(amount)} ${currencyText(edition)}`;

/** Returns whether a value is a positive, finite number without fractions of a cent. */
export const isAmount = (value: number) =>
  Number.isFinite(value) && value > 0 && value === roundToCents(value);

/** Rounds to whole cents. Half a cent is rounded up, even if its binary value is slightly smaller. */
export function roundToCents(amount: number): number {
  return Math.round(amount * 100 + 1e-6) / 100;
}
