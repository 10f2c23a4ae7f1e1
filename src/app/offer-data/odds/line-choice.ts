import type { BetPickGroup } from '../catalogue/bet-pick-catalogue';
import type { BetMap, PrematchOdd } from '../prematch/es-match';
import { firstSpecifierValue } from './special-value';

/** More than any odd and any difference between two odds. */
const TOO_FAR = 10000;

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
  return Object.keys(betMap[tipTypes[0]!] ?? {})
    .filter((line) => tipTypes.some((tipType) => isUsable(betMap[tipType]?.[line])))
    .reduce<string | null>(
      (lowest, line) => (lowest === null || rankOf(lowest) > rankOf(line) ? line : lowest),
      null,
    );
}

function balancedLine(betMap: BetMap, tipTypes: readonly number[]): string | null {
  const one = betMap[tipTypes[0]!];
  const other = betMap[tipTypes[1] ?? tipTypes[0]!];
  if (!one || !other) {
    const lines = Object.keys(one ?? other ?? {});
    return lines.length === 1 ? lines[0]! : null;
  }
  let balanced: string | null = null;
  let smallest = TOO_FAR;
  for (const [line, odd] of Object.entries(one)) {
    const counterpart = other[line];
    if (!counterpart || !(isUsable(odd) || isUsable(counterpart))) continue;
    const distance = one === other ? odd.ov : Math.abs(odd.ov - counterpart.ov);
    if (distance < smallest) [balanced, smallest] = [line, distance];
  }
  return balanced;
}

/** Returns 0 for a line without specifiers. */
function rankOf(line: string): number {
  return Number(firstSpecifierValue(line));
}

function isUsable(odd: PrematchOdd | undefined): boolean {
  return (openOdd(odd) ?? 0) > 0;
}

/** Returns the value of an odd, or `null` if it is closed for betting. */
export function openOdd(odd: PrematchOdd | undefined): number | null {
  return odd?.s === 'U' ? odd.ov : null;
}
