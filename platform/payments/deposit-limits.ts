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

/** Why this user can't pay so much in now; null when he can. */
export type DepositRefusal = (account: Account, amount: number) => Names | null;

/**
 * What every way to pay asks when a deposit is wished for, and again when the money is taken: others may have come
 * meanwhile. Two server parameters can bound the amount, there is nothing below a cent, and users limit themselves.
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
