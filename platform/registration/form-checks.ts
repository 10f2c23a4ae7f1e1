import type { Account, Accounts } from '../accounts/accounts.ts';
import type { LocalizedText } from '../texts/localized-text.ts';
import { isPersonalNumber } from './personal-number.ts';
import { TEXTS } from './registration-texts.ts';

export type Form = Readonly<Record<string, unknown>>;
/**
 * Checks one field of a form. Also gets the other fields, and the user if they are logged in. Returns the error
 * message, or `null` if the value is valid.
 */
type Check = (value: string, form: Form, user: Account | null) => LocalizedText | null;

const AFFILIATES = ['korvan-partner'];

/** Returns the checks for the fields of the registration forms, by name. */
export function formChecks(accounts: Accounts, personalNumberCountries: readonly string[]) {
  const errorIfTaken = (isTaken: (account: Account) => boolean) =>
    accounts.all().some(isTaken) ? TEXTS.taken : null;
  const errorUnless = (isFine: boolean, error: LocalizedText) => (isFine ? null : error);
  const isNumber = (value: string, country: unknown) =>
    personalNumberCountries.includes(String(country)) ? isPersonalNumber(value) : /^[a-z\d]+$/i.test(value);

  return {
    email: (value) =>
      errorUnless(/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(value), TEXTS.badEmail) ??
      errorUnless(!accounts.byUsername(value), TEXTS.takenEmail),
    username: (value) => errorUnless(!accounts.byUsername(value), TEXTS.taken),
    nickname: (value) => errorIfTaken(({ info }) => info['nickname'] === value),
    affiliate: (value) => errorUnless(AFFILIATES.includes(value), TEXTS.badAffiliate),
    password: (value) =>
      errorUnless(value.length >= 8 && /[a-z]/i.test(value) && /\d/.test(value), TEXTS.badPassword),
    phoneNumber: (value, { shorterFormat }) =>
      errorUnless((shorterFormat ? /^\+?\d{6,15}$/ : /^\+?\d{8,15}$/).test(value), TEXTS.badPhone),
    personalNumber: (value, { country }) => errorUnless(isNumber(value, country), TEXTS.badPersonalNumber),
    freePersonalNumber: (value, _, user) =>
      errorIfTaken((account) => account !== user && account.details['personalNumber'] === value),
  } satisfies Record<string, Check>;
}
