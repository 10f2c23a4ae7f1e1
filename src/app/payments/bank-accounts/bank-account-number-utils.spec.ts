import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { BankAccountNumberUtils } from './bank-account-number-utils';

const BANKS = 'One;265#Two;160;x#Three;161#Nameless#Last;999';
const FORMAT = 'Bank account number format is invalid!';
const BANK = 'Invalid bankID number!';

function check(format: string, typed: string | null, banks?: string, ownBanks?: string) {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  TestBed.inject(AppSettings).parameterValueMap = {
    CHECKING_ACCOUNT_FORMAT: { value: format, level: 'ROOT' },
    ...(banks && { VALID_BANK_ID_CODES: { value: banks, level: 'ROOT' } }),
  };
  const number = TestBed.inject(BankAccountNumberUtils).validateBankAccountNumber(typed, ownBanks);
  return number ?? warn.mock.lastCall?.[0].replace('Validation error: ', '');
}

it.each([
  ['SRB', '265-12345-26', '265000000001234526'],
  ['srb', ' 265000000001234526 ', '265000000001234526'],
  ['SRB', '160173', '160000000000000173'],
  ['SRB', '26-512345-26', '265000000001234526'],
  ['SRB', '999-1234567890123-87', '999123456789012387'],
  ['SRB', '265-12345-25', 'Invalid check digits! 25 26'],
  ['SRB', '170-1234567-64', BANK],
  ['SRB', '160-73', FORMAT],
  ['SRB', '265 12345 26', FORMAT],
  ['SRB', '265-12345-26x', FORMAT],
  // The check digits of these are valid.
  ['SRB', '2651000000000000016', FORMAT],
  ['BIH', '16104510000000021', FORMAT],
  ['BIH', '161-045-12345678-28', '1610451234567828'],
  ['Bih', '161-045-12345-56', '1610451234556'],
  ['BIH', '161-045-12345-57', 'Invalid check digits! 57 56'],
  ['BIH', '338-900-1-07', BANK],
  ['BIH', '16104556', FORMAT],
  ['OTHER', '1234-56', '123456'],
])('with the format %s, %s results in "%s"', (format, typed, number) => {
  expect(check(format, typed, BANKS)).toBe(number);
});

it('accepts no number without bank codes', () => {
  expect(check('SRB', '265-12345-26', undefined, 'Own;265')).toBe('265000000001234526');
  expect(check('OTHER', '1234-56', ' ')).toBe('There is no bank codes for validation!');
  expect(check('SRB', ' ', BANKS)).toBe('Bank account number is null or empty!');
  expect(check('SRB', null, BANKS)).toBe('Bank account number is null or empty!');
});
