import type { Account } from '../accounts/accounts.ts';
import { cents } from '../accounts/amounts.ts';
import type { Limits } from '../accounts/limits.ts';
import type { Edition } from '../editions/edition.ts';
import { type Names, namesOf } from '../texts/names.ts';

const IMPOSSIBLE_AMOUNT = namesOf(
  'Ovaj iznos ne može da se uplati.',
  'This amount cannot be deposited.',
  'Овој износ не може да се уплати.',
);

export const OWN_LIMIT = namesOf(
  'Ova uplata prelazi ograničenje koje ste sami postavili.',
  'This deposit is beyond the limit that you have set yourself.',
  'Оваа уплата го надминува ограничувањето што самите сте го поставиле.',
);

/** Returns why the user can't deposit this amount, or `null` if they can. */
export type DepositRefusal = (account: Account, amount: number) => Names | null;

/**
 * Creates the check for a way to pay. Run it when a deposit is requested and again when the money is taken,
 * because there may have been other deposits in between. It covers up to two server parameters, fractions of a
 * cent, and the user's own limit.
 */
export function depositLimits(
  { edition, limits }: { readonly edition: Edition; readonly limits: Limits },
  leastName?: string,
  mostName?: string,
): DepositRefusal {
  const boundOf = (name: string) => Number(edition.serverParameters[name]![1]);
  const least = leastName ? boundOf(leastName) : 0.01;
  const most = mostName ? boundOf(mostName) : Infinity;
  return (account, amount) => {
    if (!(amount >= least && amount <= most && amount === cents(amount))) return IMPOSSIBLE_AMOUNT;
    return limits.allow(account, 'deposite', amount) ? null : OWN_LIMIT;
  };
}
