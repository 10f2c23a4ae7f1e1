import { expect, it } from 'vitest';
import { type UserTransaction, captionOf, isIncome } from './user-transaction';

const PROVIDERS = { FAZI: 'CASINO', NS7: 'VIRTUAL', ODDIN: 'ESPORTS' };

it.each<[Partial<UserTransaction>, string, boolean]>([
  [{ transactionType: 'BET', reservationType: 'OUT' }, 'l_transaction.type.BET - BET', false],
  [{ transactionType: 'WIN' }, 'l_transaction.type.BET - WIN', true],
  [{ transactionType: 'BON' }, 'l_transaction.type.T - BON', true],
  [{ transactionType: 'DEPOSIT', reservationType: 'IN' }, 'l_transaction.type.T - DEPOSIT', true],
  [{ transactionType: 'ERR' }, '', false],
  [{ provider: 'FAZI', transactionSubType: 'BET' }, 'provider_CASINO - BET', false],
  [{ provider: 'FAZI', transactionSubType: 'BET', canceled: true }, 'provider_CASINO - BET', true],
  [{ provider: 'ELBET', transactionSubType: 'WIN' }, 'provider_ELBET - WIN', false],
  [{ provider: 'ODDIN', transactionSubType: 'BET' }, 'provider_ODDIN - BET', false],
  [{ provider: 'PINPOKER', reservationType: 'OUT' }, 'provider_PINPOKER - OUT', false],
  [{ provider: 'PINPOKER', reservationType: 'IN' }, 'provider_PINPOKER - IN', true],
  [{ provider: 'NS7', application: 'LuckySix', transactionSubType: 'X' }, 'application_LuckySix - X', false],
])('%j has the caption "%s", is income: %s', (given, caption, hasComeIn) => {
  const transaction = { transactionType: 'WT', transactionDate: 0, amount: 1, ...given };
  const { key, code } = captionOf(transaction, PROVIDERS, false) ?? {};
  expect(key ? `${key} - ${code}` : '').toBe(caption);
  expect(isIncome(transaction)).toBe(hasComeIn);
});

it('uses the type of the provider as caption if the edition groups by it', () => {
  const transaction = { transactionType: 'WT', provider: 'NS7', application: 'LuckySix' };
  const caption = captionOf({ ...transaction, transactionDate: 0, amount: 1 }, PROVIDERS, true);
  expect(caption?.key).toBe('provider_VIRTUAL');
});
