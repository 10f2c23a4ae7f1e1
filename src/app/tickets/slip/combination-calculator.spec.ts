/*
 * Tests the calculator with fixed figures and against a slower calculation that lists every
 * combination. For the list, the helpers choose matches, multiply the odds of their tips and then
 * join the systems. Its length, sum and minimum must equal the `numOfCombination`, `maxOdd` and
 * `minOdd` that the calculator finds without a list.
 */
import { describe, expect, it, vi } from 'vitest';
import { type SystemSketch, randomNumbers, slipOf } from '../../../testing/slip-fixture';
import { CombinationCalculator } from './combination-calculator';
import type { Ticket } from './ticket';
import type { TicketMatch } from './ticket-match';

/** Returns the odds of every combination by brute force: k matches of each system, one tip per match. */
function combinationsOf(ticket: Ticket): number[] {
  const systems = Array.from(ticket.systems.values(), ({ hits, matches }) =>
    hits.flatMap((hit) => choicesOf([...matches.values()], hit).flatMap(oddsOf)),
  );
  // Starting with 1 leaves the products unchanged and gives an empty slip one combination with an
  // odd of 1.
  return systems.reduce(productsOf, [1]);
}

function choicesOf<T>(items: readonly T[], count: number): T[][] {
  // There is one way to choose nothing. If the items run out before the count reaches 0, the
  // result is empty instead.
  if (count === 0) return [[]];
  // Only later items can follow an item, so each choice occurs once: two of a, b and c gives ab,
  // ac and bc.
  return items.flatMap((item, index) =>
    choicesOf(items.slice(index + 1), count - 1).map((others) => [item, ...others]),
  );
}

function oddsOf(matches: readonly TicketMatch[]): number[] {
  return matches.map((match) => match.getTipTypesAsArray().map(({ odd }) => odd)).reduce(productsOf, [1]);
}

/** Multiplies each number of one list with each number of the other. */
function productsOf(numbers: readonly number[], others: readonly number[]): number[] {
  return numbers.flatMap((one) => others.map((other) => one * other));
}

describe('CombinationCalculator', () => {
  const calculator = new CombinationCalculator();

  // The figures are count, sum and lowest odd. For 2 of 3 with odds 1.5, 2 and 3, the products 3,
  // 4.5 and 6 give 3, 13.5 and 3. A fixed match with odd 2 doubles the sum of the 2 and 3 hits: 2
  // × (13.5 + 9) = 45.
  it.each<[string, readonly SystemSketch[], [number, number, number]]>([
    ['an empty slip', [], [1, 1, 1]],
    ['one tip', [{ matches: [2.4] }], [1, 2.4, 2.4]],
    ['three matches', [{ matches: [1.5, 2, 3] }], [1, 9, 9]],
    ['a 2 of 3 system', [{ id: '1', matches: [1.5, 2, 3], hits: [2] }], [3, 13.5, 3]],
    ['a 1 of 3 system', [{ id: '1', matches: [1.5, 2, 3], hits: [1] }], [3, 6.5, 1.5]],
    ['a 2 of 4 system', [{ id: '1', matches: [1.5, 2, 3, 1.2], hits: [2] }], [6, 21.3, 1.8]],
    ['two tips on a match', [{ matches: [[1.5, 2.5], 2] }], [2, 8, 3]],
    [
      'a fixed match and a system',
      [{ matches: [2] }, { id: '1', matches: [1.5, 2, 3], hits: [2, 3] }],
      [4, 45, 6],
    ],
    [
      'the same hits in reverse order',
      [{ matches: [2] }, { id: '1', matches: [1.5, 2, 3], hits: [3, 2] }],
      [4, 45, 6],
    ],
  ])('calculates the combinations of %s', (_, sketch, expected) => {
    const { numOfCombination, maxOdd, minOdd } = calculator.max(slipOf(100, sketch).systems);
    // Rounding removes floating-point noise, which `toEqual` would report as a difference.
    expect([numOfCombination, maxOdd, minOdd].map((figure) => Number(figure.toFixed(9)))).toEqual(expected);
  });

  it('agrees with a brute-force calculation for random slips', () => {
    const random = randomNumbers(7);
    for (let run = 0; run < 400; run++) {
      const sketch = Array.from({ length: 1 + random(3) }, (_, system) => {
        const matches = Array.from({ length: 1 + random(5) }, () =>
          Array.from({ length: random(4) ? 1 : 2 }, () => 1.01 + random(600) / 100),
        );
        const counts = matches.map((_match, index) => index + 1).filter(() => random(2));
        // A system without hits would leave the list empty, and the `reduce` below has no start
        // value and would throw.
        return { id: String(system), matches, hits: counts.length ? counts : [matches.length] };
      });
      const ticket = slipOf(100, sketch);
      const odds = combinationsOf(ticket);
      const { numOfCombination, maxOdd, minOdd } = calculator.max(ticket.systems);
      expect(numOfCombination).toBe(odds.length);
      // The sums differ widely in size, so the ratio is compared to check the relative error.
      expect(maxOdd / odds.reduce((sum, odd) => sum + odd)).toBeCloseTo(1, 9);
      expect(minOdd).toBeCloseTo(Math.min(...odds), 6);
    }
  });

  it('uses odds that the user has not accepted yet only if the setting is on', () => {
    // The `NaN` can't be used as an odd, so the second match keeps 3: 2.1 × 3 = 6.3 with the
    // setting, 2 × 3 = 6 without.
    const { systems } = slipOf(100, [{ matches: [[{ odd: 2, newOdd: 2.1 }], [{ odd: 3, newOdd: NaN }]] }]);
    expect(calculator.max(systems).maxOdd).toBe(6);
    expect(new CombinationCalculator(() => true).max(systems).maxOdd).toBeCloseTo(6.3);
  });

  it('logs an error if there are more hits than matches', () => {
    const report = vi.spyOn(console, 'error').mockReturnValue();
    // The fixture stores a system without an `id` under the key 'fix'.
    const { matches } = slipOf(100, [{ matches: [2] }]).systems.get('fix')!;
    expect(calculator.sumOfCombMult2(matches, 2).numOfCombination).toBe(0);
    expect(report).toHaveBeenCalledWith('size of matches cannot be smaller than hits');
  });
});
