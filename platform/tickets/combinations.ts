import type { TicketSystem, TicketTip } from './ticket.ts';

export interface Combinations {
  readonly count: number;
  /** Sum of the products of all combinations. */
  readonly sum: number;
  readonly least: number;
}

/**
 * Calculates all combinations of a ticket. `valueOf` returns the factor of a tip: its odd as long as it can win,
 * 0 if it has lost, 1 if it was cancelled.
 */
export function combine(systems: readonly TicketSystem[], valueOf: (tip: TicketTip) => number): Combinations {
  return systems.reduce<Combinations>(
    (all, { hits, matches }) => {
      const values = matches.map(({ tips }) => tips.map(valueOf));
      const counts = sumsOfProducts(values.map((tips) => tips.length));
      const sums = sumsOfProducts(values.map((tips) => tips.reduce((sum, value) => sum + value, 0)));
      const lowest = values.map((tips) => Math.min(...tips)).toSorted((a, b) => a - b);
      const leastOf = (hit: number) => lowest.slice(0, hit).reduce((product, value) => product * value, 1);
      return {
        count: all.count * hits.reduce((count, hit) => count + counts[hit]!, 0),
        sum: all.sum * hits.reduce((sum, hit) => sum + sums[hit]!, 0),
        least: all.least * Math.min(...hits.map(leastOf)),
      };
    },
    { count: 1, sum: 1, least: 1 },
  );
}

/** Returns for each k the sum of the products of all choices of k values (elementary symmetric polynomials). */
function sumsOfProducts(values: readonly number[]): readonly number[] {
  const sums = [1, ...values.map(() => 0)];
  values.forEach((value, i) => {
    for (let k = i + 1; k > 0; k--) sums[k]! += value * sums[k - 1]!;
  });
  return sums;
}
