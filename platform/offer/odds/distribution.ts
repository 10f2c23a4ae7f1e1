/** Probabilities of whole numbers: `chances[i]` belongs to `from + i`. */
export interface Distribution {
  readonly from: number;
  readonly chances: ArrayLike<number>;
}

export const certain = (value: number): Distribution => ({ from: value, chances: [1] });

export function chanceOf({ from, chances }: Distribution, value: number): number {
  return chances[value - from] ?? 0;
}

/** Probability of a number above the line. If the line is a whole number, that number counts for neither side. */
export function chanceAbove({ from, chances }: Distribution, line: number): number {
  let chance = 0;
  for (let i = Math.max(0, Math.floor(line) + 1 - from); i < chances.length; i++) chance += chances[i]!;
  return chance;
}

export function chanceBelow({ from, chances }: Distribution, line: number): number {
  let chance = 0;
  for (let i = Math.min(chances.length, Math.ceil(line) - from) - 1; i >= 0; i--) chance += chances[i]!;
  return chance;
}

export function chanceOfOdd({ from, chances }: Distribution): number {
  let chance = 0;
  const firstOdd = from % 2 === 0 ? 1 : 0;
  for (let i = firstOdd; i < chances.length; i += 2) chance += chances[i]!;
  return chance;
}

export function medianOf({ from, chances }: Distribution): number {
  let sum = 0;
  for (let i = 0; i < chances.length; i++) {
    sum += chances[i]!;
    if (sum >= 0.5) return from + i;
  }
  return from + chances.length - 1;
}

export const shifted = ({ from, chances }: Distribution, by: number): Distribution => ({
  from: from + by,
  chances,
});

export function added(one: Distribution, other: Distribution): Distribution {
  const chances = new Float64Array(one.chances.length + other.chances.length - 1);
  for (let i = 0; i < one.chances.length; i++) {
    const chance = one.chances[i]!;
    if (chance < 1e-9) continue;
    for (let j = 0; j < other.chances.length; j++) chances[i + j]! += chance * other.chances[j]!;
  }
  return { from: one.from + other.from, chances };
}

export function subtracted(one: Distribution, other: Distribution): Distribution {
  const last = other.from + other.chances.length - 1;
  return added(one, { from: -last, chances: Float64Array.from(other.chances).reverse() });
}

/**
 * Distribution of the points of a side that scores `expectedScores` times on average. `points` lists how many
 * points one score brings, and how often. It is a compound Poisson distribution, calculated by Panjer's recursion.
 */
export function scoreDistribution(
  expectedScores: number,
  points: readonly (readonly [points: number, share: number])[],
): Distribution {
  const average = points.reduce((all, [value, share]) => all + value * share, 0);
  const square = points.reduce((all, [value, share]) => all + value * value * share, 0);
  const highest = expectedScores * average + 5 * Math.sqrt(expectedScores * square);
  const chances = new Float64Array(Math.ceil(highest) + 4);
  chances[0] = Math.exp(-expectedScores);
  for (let n = 1; n < chances.length; n++) {
    let chance = 0;
    for (const [value, share] of points) if (value <= n) chance += value * share * chances[n - value]!;
    chances[n] = (chance * expectedScores) / n;
  }
  return { from: 0, chances };
}
