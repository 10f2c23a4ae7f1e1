import type { SlipParameters } from './slip-parameters';

/** Bonus percents that apply from a smallest odd on. */
export interface ThresholdBonus {
  readonly threshold: number;
  readonly maxNumberOfMatches: number;
  /** For 1 match, for 2 matches and so on. */
  readonly bonusValues: readonly number[];
}

/** Which row the last bonus was taken from. */
export interface SelectedBonusInfo {
  readonly selectedThreshold: number | null;
  readonly noOfMatches: number;
}

const PARAMETERS = [1, 2, 3, 4, 5].map((row) => `ODDS_THRESHOLD_BONUS_${row}`);

/** The rows that the platform has set, by threshold, smallest first. */
export function readThresholdBonuses(parameters: SlipParameters): Map<number, ThresholdBonus> {
  const rows = PARAMETERS.map((name) => parameters.getParameterValue<string>(name))
    .filter((text) => !!text)
    .map((text) => parseThresholdBonus(String(text)))
    .sort((one, other) => one.threshold - other.threshold);
  return new Map(rows.map((row) => [row.threshold, row]));
}

/** "1.5;3#1#0#2#5#3#10": from odd 1.5 on, up to 3 matches: none, 5 %, 10 %. */
function parseThresholdBonus(text: string): ThresholdBonus {
  const [threshold, list = ''] = text.split(';');
  const [maxNumberOfMatches = 0, ...pairs] = list.split('#').map(Number);
  return {
    threshold: Number(threshold),
    maxNumberOfMatches,
    bonusValues: pairs.filter((_, position) => position % 2 === 1),
  };
}

/** The row with the largest threshold that the odd reaches. */
export function thresholdBonusFor(
  rows: ReadonlyMap<number, ThresholdBonus>,
  smallestOdd: number,
): ThresholdBonus | undefined {
  return [...rows.values()].findLast(({ threshold }) => threshold <= smallestOdd);
}
