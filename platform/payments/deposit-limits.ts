import type { Account } from '../accounts/accounts.ts';
import { isAmount } from '../accounts/amounts.ts';
import type { Limits } from '../accounts/limits.ts';
import type { Edition } from '../editions/edition.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';

const IMPOSSIBLE_AMOUNT = localizedText(
  'Ovaj iznos ne može da se uplati.',
  'This amount cannot be deposited.',
  'Овој износ не може да се уплати.',
);

export const OWN_LIMIT = localizedText(
  'Ova uplata prelazi ograničenje koje ste sami postavili.',
  'This deposit exceeds the limit that you have set.',
  'Оваа уплата го надминува ограничувањето што самите сте го поставиле.',
);

/** Returns why the user can't deposit this amount, or `null` if they can. */
export type DepositCheck = (account: Account, amount: number) => LocalizedText | null;

/**
 * Creates the check for a payment method. Run it when a deposit is requested and again when the money is taken,
 * because there may have been other deposits in between. It covers up to two server parameters, fractions of a
 * cent, and the user's own limit.
 */
export function createDepositCheck(
  { edition, limits }: { readonly edition: Edition; readonly limits: Limits },
  minParameter?: string,
  maxParameter?: string,
): DepositCheck {
  const boundOf = (name: string) => Number(edition.serverParameters[name]![1]);
  const min = minParameter ? boundOf(minParameter) : 0;
  const max = maxParameter ? boundOf(maxParameter) : Infinity;
  return (account, amount) => {
    if (!isAmount(amount) || amount < min || amount > max) return IMPOSSIBLE_AMOUNT;
    return limits.isWithinLimits(account, 'deposite', amount) ? null : OWN_LIMIT;
  };
}
