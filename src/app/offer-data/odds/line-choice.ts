import type { BetPickGroup } from '../catalogue/bet-pick-catalogue';
import type { BetMap, PrematchOdd } from '../prematch/es-match';
import { firstSpecifierValue } from './special-value';

/** More than any odd and any difference between two odds. */
const MAX_ODD_DIFFERENCE = 10000;

/**
 * Returns the line of a market that a list row shows: with "MIN" the lowest one, else the most balanced one,
 * whose two outcomes have the closest odds.
 */
export function lineToShow(betMap: BetMap | null | undefined, group: BetPickGroup | null | undefined) {
  const tipTypes = group?.tipTypes ?? [];
  if (!betMap || !tipTypes.length) return null;
  return group?.algType === 'MIN' ? lowestLine(betMap, tipTypes) : balancedLine(betMap, tipTypes);
}

function lowestLine(betMap: BetMap, tipTypes: readonly number[]): string | null {
  let lowest: string | null = null;
  for (const line of Object.keys(betMap[tipTypes[0]!] ?? {})) {
    const isOpen = tipTypes.some((tipType) => isUsable(betMap[tipType]?.[line]));
    if (isOpen && (lowest === null || numberInLine(line) < numberInLine(lowest))) lowest = line;
  }
  return lowest;
}

function balancedLine(betMap: BetMap, tipTypes: readonly number[]): string | null {
  const firstOdds = betMap[tipTypes[0]!];
  const secondOdds = betMap[tipTypes[1] ?? tipTypes[0]!];
  if (!firstOdds || !secondOdds) {
    const lines = Object.keys(firstOdds ?? secondOdds ?? {});
    return lines.length === 1 ? lines[0]! : null;
  }
  let balanced: string | null = null;
  let smallestDifference = MAX_ODD_DIFFERENCE;
  for (const [line, odd] of Object.entries(firstOdds)) {
    const counterpart = secondOdds[line];
    if (!counterpart || !(isUsable(odd) || isUsable(counterpart))) continue;
    // For a market with a single outcome, the line with the lowest odd is chosen.
    const difference = firstOdds === secondOdds ? odd.ov : Math.abs(odd.ov - counterpart.ov);
    if (difference < smallestDifference) {
      balanced = line;
      smallestDifference = difference;
    }
  }
  return balanced;
}

/** Returns 0 for a line without specifiers. */
function numberInLine(line: string): number {
  return Number(firstSpecifierValue(line));
}

function isUsable(odd: PrematchOdd | undefined): boolean {
  return (oddValueIfOpen(odd) ?? 0) > 0;
}

/** Returns the value of an odd, or `null` if it is closed for betting. */
export function oddValueIfOpen(odd: PrematchOdd | undefined): number | null {
  return odd?.s === 'U' ? odd.ov : null;
}
