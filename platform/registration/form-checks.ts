import type { Account, Accounts } from '../accounts/accounts.ts';
import type { Names } from '../texts/names.ts';
import { isPersonalNumber } from './personal-number.ts';
import { TEXTS } from './registration-texts.ts';

export type Form = Readonly<Record<string, unknown>>;
/**
 * Checks one field of a form. Also gets the other fields, and the user if they are logged in. Returns the error
 * message, or `null` if the value is valid.
 */
type Check = (value: string, form: Form, asker: Account | null) => Names | null;

const AFFILIATES = ['korvan-partner'];

/** Returns the checks for the fields of the registration forms, by name. */
export function formChecks(accounts: Accounts, personalNumberCountries: readonly string[]) {
  const unlessTaken = (isTaken: (account: Account) => boolean) =>
    accounts.all().some(isTaken) ? TEXTS.taken : null;
  const needs = (isFine: boolean, fault: Names) => (isFine ? null : fault);
  const isNumber = (value: string, country: unknown) =>
    personalNumberCountries.includes(String(country)) ? isPersonalNumber(value) : /^[a-z\d]+$/i.test(value);

  return {
    email: (value) =>
      needs(/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(value), TEXTS.badEmail) ??
      needs(!accounts.byUsername(value), TEXTS.takenEmail),
    username: (value) => needs(!accounts.byUsername(value), TEXTS.taken),
    nickname: (value) => unlessTaken(({ info }) => info['nickname'] === value),
    affiliate: (value) => needs(AFFILIATES.includes(value), TEXTS.badAffiliate),
    password: (value) =>
      needs(value.length >= 8 && /[a-z]/i.test(value) && /\d/.test(value), TEXTS.badPassword),
    phoneNumber: (value, { shorterFormat }) =>
      needs((shorterFormat ? /^\+?\d{6,15}$/ : /^\+?\d{8,15}$/).test(value), TEXTS.badPhone),
    personalNumber: (value, { country }) => needs(isNumber(value, country), TEXTS.badPersonalNumber),
    freePersonalNumber: (value, _, asker) =>
      unlessTaken((account) => account !== asker && account.details['personalNumber'] === value),
  } satisfies Record<string, Check>;
}
