import type { WireBetOdd } from './live-records';

export interface Outcome {
  readonly tipType: string;
  readonly betPickCode: number;
}

/**
 * The latest outcome list by its first tip type. Thousands of bets belong to a few hundred markets, so most can
 * share a list.
 */
const outcomesByFirstTipType = new Map<string, readonly Outcome[]>();

/** Returns the outcomes that a bet has odds for, as a list that all bets of its market share. */
export function sharedOutcomes(odds: Readonly<Record<string, WireBetOdd>>): readonly Outcome[] {
  const tipTypes = Object.keys(odds);
  const first = tipTypes[0] ?? '';
  let outcomes = outcomesByFirstTipType.get(first);
  if (!outcomes || !hasSameOutcomes(odds, outcomes)) {
    outcomes = tipTypes.map((tipType) => ({ tipType, betPickCode: odds[tipType]!.bpc }));
    outcomesByFirstTipType.set(first, outcomes);
  }
  return outcomes;
}

export function hasSameOutcomes(
  odds: Readonly<Record<string, WireBetOdd>>,
  outcomes: readonly Outcome[],
): boolean {
  let count = 0;
  for (const tipType in odds) {
    const outcome = outcomes[count++];
    if (outcome?.tipType !== tipType || outcome.betPickCode !== odds[tipType]!.bpc) return false;
  }
  return count === outcomes.length;
}
