import { expect, it } from 'vitest';
import { type Gift, type GiftBonus, bonusAmount, canActivate } from './gift';

const bonus = (more: Partial<GiftBonus> = {}): GiftBonus => ({
  id: 1,
  title: 'A',
  bonusAmount: 10,
  bonusPercent: 50,
  maxBonus: 100,
  ...more,
});

it.each([
  [bonus(), 150, 85],
  [bonus(), 500, 100],
  [bonus({ minDeposit: 151 }), 150, 0],
  [bonus({ minDeposit: 150 }), 150, 85],
  [bonus({ bonusPercent: null }), 150, 10],
  [bonus({ bonusPercent: 33.335 }), 100, 43.34],
])('%o with a deposit of %d is worth %d', (given, deposit, amount) => {
  expect(bonusAmount(given, deposit)).toBe(amount);
});

const gift = (more: Partial<Gift>) =>
  ({ status: 'GRANTED', giftType: 'CS', bonuses: [], ...more }) as unknown as Gift;
const two = [bonus({ minDeposit: 100 }), bonus({ id: 2, minDeposit: 1000 })];
const lastDeposit = { amount: 500, depositDate: 0 };

it.each<[string, Gift, number | undefined, boolean]>([
  ['a plain gift', gift({}), undefined, true],
  ['an activated gift', gift({ status: 'ACTIVATED' }), undefined, false],
  ['a gift without a chosen bonus', gift({ bonuses: two }), undefined, false],
  ['a gift with a chosen bonus', gift({ bonuses: two }), 2, true],
  ['a gift for a deposit that was never made', gift({ giftType: 'LD' }), undefined, false],
  ['a gift for a deposit that is large enough', gift({ giftType: 'LD', lastDeposit, bonuses: two }), 1, true],
  ['a gift for a larger deposit', gift({ giftType: 'LD', lastDeposit, bonuses: two }), 2, false],
  [
    'a gift for a deposit with only one bonus',
    gift({ giftType: 'LD', lastDeposit, bonuses: [two[1]!] }),
    undefined,
    true,
  ],
])('returns whether %s can be activated', (_, given, chosen, can) => {
  expect(canActivate(given, chosen)).toBe(can);
});
