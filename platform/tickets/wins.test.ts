/*
 * Checks the arithmetic of a ticket's win, first the combining of odds and then the bonus, limits
 * and tax built on it. The `system` helper turns short lists of odds into ticket systems, encoding
 * each tip's result in its odd. The second test passes `valueOf`, so lost and cancelled tips count
 * as they do at settlement, while the first multiplies the bare odds.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Offer } from '../offer/offer.ts';
import { RESULT } from '../offer/markets/result-markets.ts';
import type { BetRules } from './bet-rules.ts';
import { combine } from './combinations.ts';
import { RESULTS, type TicketSystem } from './ticket.ts';
import { valueOf } from './tickets.ts';
import { winsOf } from './wins.ts';

/**
 * Must not be an around-the-clock league, because such matches never earn a bonus and the expected
 * bonuses would all be 0.
 */
const match = new Offer(() => Date.UTC(2026, 2, 14)).open().find(({ league }) => !league.isAroundTheClock)!;
/**
 * `highestWinByRisk` is empty, so `highestWin` is the limit that applies to these tips, none of
 * which is live.
 */
const RULES: BetRules = {
  lowestStake: 20,
  highestStake: Infinity,
  maxMatches: Infinity,
  maxCombinations: Infinity,
  highestWin: 100_000,
  highestLiveWin: 500,
  highestWinByRisk: new Map(),
  lowestBonusOdd: 1.3,
  hasLiveBonus: false,
  bonusPercents: [0, 3, 5],
  taxRate: 0,
  taxType: '',
  untaxedWin: 0,
  highestAutomaticCashOut: Infinity,
  minutesToAnswer: 1,
  secondsToAnswerLive: 30,
};

/** Each match is a list of odds. Negative odds have lost, 1 is cancelled. */
const system = (hits: readonly number[], ...matches: readonly (readonly number[])[]): TicketSystem => ({
  hits,
  matches: matches.map((odds) => ({
    match,
    tips: odds.map((odd) => ({
      market: RESULT,
      tipIndex: 0,
      specialValue: 'NULL',
      isLive: false,
      betPickGroupId: null,
      odd: Math.abs(odd),
      result: odd < 0 ? RESULTS.LOST : odd === 1 ? RESULTS.CANCELLED : RESULTS.WON,
    })),
  })),
});

// Two tips on one match are alternatives: 1.5 or 2.5 with 2 gives 3 + 5 = 8. Separate systems
// multiply: 2 × (3 + 4.5 + 6 + 9) = 45, over 1 × 4 combinations.
test('counts combinations and adds up their odds', () => {
  const cases: readonly (readonly [TicketSystem[], count: number, sum: number, least: number])[] = [
    [[system([3], [1.5], [2], [3])], 1, 9, 9],
    [[system([2], [1.5], [2], [3])], 3, 13.5, 3],
    [[system([2], [1.5], [2], [3], [1.2])], 6, 21.3, 1.8],
    [[system([2], [1.5, 2.5], [2])], 2, 8, 3],
    [[system([1], [2]), system([2, 3], [1.5], [2], [3])], 4, 45, 6],
  ];
  for (const [systems, ...expected] of cases) {
    const { count, sum, least } = combine(systems, ({ odd }) => odd);
    // Rounding removes floating-point noise, which the strict comparison would reject.
    assert.deepEqual([count, Number(sum.toFixed(9)), Number(least.toFixed(9))], expected);
  }
});

test('adds the bonus to a win, up to the highest win', () => {
  const winOf = (stake: number, rules: Partial<BetRules>, ...odds: readonly number[]) => {
    const systems = [system([odds.length], ...odds.map((odd) => [odd]))];
    const { bonus, maxWin, maxTax } = winsOf({ stake, systems }, { ...RULES, ...rules }, valueOf);
    return [bonus, maxWin, maxTax];
  };
  assert.deepEqual(winOf(100, {}, 2, 2.5, 2), [50, 1050, 0]);
  // The full bonus would be 50, but only 20 fits between the bare win of 1000 and the limit.
  assert.deepEqual(winOf(100, { highestWin: 1020 }, 2, 2.5, 2), [20, 1020, 0]);
  // The cancelled tip has factor 1, below `lowestBonusOdd`, so two matches count: 3% of 500 is 15.
  assert.deepEqual(winOf(100, {}, 2, 2.5, 1), [15, 515, 0]);
  assert.deepEqual(winOf(100, {}, 2, 2.5, -2), [0, 0, 0]);
  // Only the part above 500 is taxed: 10% of 550.
  assert.deepEqual(winOf(100, { taxRate: 10, taxType: 'SR', untaxedWin: 500 }, 2, 2.5, 2), [50, 1050, 55]);
  assert.deepEqual(winOf(100, { taxRate: 15, taxType: 'MK2' }, 2), [0, 200, 15]);
});
