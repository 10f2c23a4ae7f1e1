import type { TicketSystem, TicketTip } from './ticket.ts';

export interface Combinations {
  readonly count: number;
  /** The products of all combinations together. */
  readonly sum: number;
  readonly least: number;
}

/**
 * What the combinations of a ticket bring when each tip counts for `valueOf` it: its odd while all is
 * open, and in the end nothing for a lost tip and 1 for a cancelled one.
 */
export function combine(systems: readonly TicketSystem[], valueOf: (tip: TicketTip) => number): Combinations {
  return systems.reduce<Combinations>(
    (all, { hits, matches }) => {
      const values = matches.map(({ tips }) => tips.map(valueOf));
      const counts = choices(values.map((tips) => tips.length));
      const sums = choices(values.map((tips) => tips.reduce((sum, value) => sum + value, 0)));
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

/** At each place k the products of every choice of k of the values, added up. */
function choices(values: readonly number[]): readonly number[] {
  const sums = [1, ...values.map(() => 0)];
  values.forEach((value, i) => {
    for (let k = i + 1; k > 0; k--) sums[k]! += value * sums[k - 1]!;
  });
  return sums;
}
