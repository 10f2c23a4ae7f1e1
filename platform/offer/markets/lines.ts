import { type Spread, medianOf } from '../odds/spread.ts';

/**
 * The depth at which whoever knows how a match ended asks for its lines: all that were ever on offer, and
 * those too on which nobody could bet any more.
 */
export const EVERY_LINE = 400;

/** The lines between two numbers around the one that is as likely to be passed as not, the balanced line in the middle. */
export function halfLines(spread: Spread, depth: number, lowest = -Infinity): number[] {
  const middle = medianOf(spread) - 0.5;
  return Array.from({ length: 2 * depth + 1 }, (_, i) => middle - depth + i).filter((line) => line >= lowest);
}
