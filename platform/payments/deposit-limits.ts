import { cents } from '../accounts/money.ts';
import type { Edition } from '../editions/edition.ts';
import { namesOf } from '../texts/names.ts';

export const IMPOSSIBLE_AMOUNT = namesOf(
  'Ovaj iznos ne može da se uplati.',
  'This amount cannot be deposited.',
  'Овој износ не може да се уплати.',
);

/** Tells whether an amount can be paid in: two server parameters bound it, and there is nothing below a cent. */
export function depositLimits({ serverParameters }: Edition, leastName: string, mostName?: string) {
  const boundOf = (name: string) => Number(serverParameters[name]![1]);
  const least = boundOf(leastName);
  const most = mostName ? boundOf(mostName) : Infinity;
  return (amount: unknown): amount is number =>
    typeof amount === 'number' && amount >= least && amount <= most && amount === cents(amount);
}
