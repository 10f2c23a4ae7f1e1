import { type Distribution, medianOf } from '../odds/distribution.ts';

/**
 * `depth` for settling tips after the match. It covers every line that was ever on offer, including those that
 * were closed because their outcome was practically certain.
 */
export const EVERY_LINE = 400;

/** Lines between whole numbers, such as 2.5: the balanced one in the middle and `depth` more on each side. */
export function halfLines(distribution: Distribution, depth: number, lowest = -Infinity): number[] {
  const middle = medianOf(distribution) - 0.5;
  return Array.from({ length: 2 * depth + 1 }, (_, i) => middle - depth + i).filter((line) => line >= lowest);
}
