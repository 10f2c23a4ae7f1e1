import type { SlipParameters } from './slip-parameters';

/** Bonus percentages that apply if the lowest odd on the slip is at least `threshold`. */
export interface ThresholdBonus {
  readonly threshold: number;
  readonly maxNumberOfMatches: number;
  /** Percentages for 1 match, 2 matches and so on. */
  readonly bonusValues: readonly number[];
}

/** The bonus row that was applied last. */
export interface SelectedBonusInfo {
  readonly selectedThreshold: number | null;
  readonly noOfMatches: number;
}

const PARAMETERS = [1, 2, 3, 4, 5].map((row) => `ODDS_THRESHOLD_BONUS_${row}`);

/** Returns the bonus rows that the platform has set, by threshold in ascending order. */
export function readThresholdBonuses(parameters: SlipParameters): Map<number, ThresholdBonus> {
  const rows = PARAMETERS.map((name) => parameters.getParameterValue<string>(name))
    .filter((text) => !!text)
    .map((text) => parseThresholdBonus(String(text)))
    .sort((one, other) => one.threshold - other.threshold);
  return new Map(rows.map((row) => [row.threshold, row]));
}

/** Parses a row like "1.5;3#1#0#2#5#3#10": odds from 1.5, up to 3 matches, with bonuses of 0 %, 5 % and 10 %. */
function parseThresholdBonus(text: string): ThresholdBonus {
  const [threshold, list = ''] = text.split(';');
  const [maxNumberOfMatches = 0, ...pairs] = list.split('#').map(Number);
  return {
    threshold: Number(threshold),
    maxNumberOfMatches,
    bonusValues: pairs.filter((_, position) => position % 2 === 1),
  };
}

/** Returns the row with the highest threshold that the odd reaches. */
export function thresholdBonusFor(
  rows: ReadonlyMap<number, ThresholdBonus>,
  smallestOdd: number,
): ThresholdBonus | undefined {
  return [...rows.values()].findLast(({ threshold }) => threshold <= smallestOdd);
}
