import { NO_LINE, firstSpecifierValue, hasSpecifiers } from '../odds/special-value';
import { type LiveOddsMap, isUsableOdd } from './live-odds-map';

/** Returns the smallest line with an open odd. May be "NULL", for odds without a line. */
export function smallestLine(odds: LiveOddsMap, tipTypes: readonly string[]): string | null {
  let smallest: string | null = null;
  for (const tipType of tipTypes) {
    for (const [line, odd] of odds.get(tipType) ?? []) {
      if (isUsableOdd(odd) && (smallest === null || isGreater(smallest, line))) smallest = line;
    }
  }
  return smallest;
}

/** Returns the line at which two neighbouring outcomes have the closest odds. */
export function balancedLine(odds: LiveOddsMap, tipTypes: readonly string[]): string | null {
  let smallestDifference = 1000;
  let choice: string | null = null;
  for (let i = 0; i + 1 < tipTypes.length; i++) {
    const neighbour = odds.get(tipTypes[i + 1]!);
    for (const [line, odd] of odds.get(tipTypes[i]!) ?? []) {
      const neighbourValue = neighbour?.get(line)?.value ?? 0;
      const difference = Math.abs(odd.value - neighbourValue);
      if (isUsableOdd(odd) && neighbourValue > 0 && difference < smallestDifference) {
        smallestDifference = difference;
        choice = line;
      }
    }
  }
  return choice === NO_LINE ? null : choice;
}

/**
 * Compares the numbers of two lines; for specifiers, the number of the first one. If one of the lines has no
 * number or 0, compares them as text.
 */
function isGreater(line: string, other: string): boolean {
  const [a, b] = [numberIn(line), numberIn(other)];
  return a && b ? a > b : line > other;
}

function numberIn(line: string): number {
  return Number(hasSpecifiers(line) ? firstSpecifierValue(line) : line);
}
