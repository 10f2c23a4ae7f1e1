import type { LiveResult } from '../offer-data/live/live-records';
import { PERIOD_KEYS, getPeriodNumberByPhase } from './period-number';

export type ScoreValue = number | string | null | undefined;

/** One column of the score, with a value for each side. */
export interface ScoreColumn {
  readonly key: string;
  readonly home: ScoreValue;
  readonly away: ScoreValue;
  /** Marks the score of the match and the period that is being played. */
  readonly isActive: boolean;
  readonly isLastPeriod: boolean;
}

const SETS = new Set(['T', 'V', 'VT', 'BV', 'TT', 'BD', 'SQ', 'SN']);
const PERIODS = new Set(['B', 'EB', 'VB', 'BB', 'FB']);
const HALVES = new Set(['S', 'ES', 'FS']);

/** Returns the layout of the score in a row of the live list. */
export function scoreLayout(sport: string): 'sets' | 'periods' | 'default' {
  if (SETS.has(sport)) return 'sets';
  return PERIODS.has(sport) ? 'periods' : 'default';
}

export function scoreColumns(sport: string, result: LiveResult | null | undefined): ScoreColumn[] {
  if (!result) return [];
  const keys = ['CURRENT_SCORE', ...furtherKeys(sport, result.phase)];
  const hasPeriods = PERIODS.has(sport);
  return keys.map((key, index) => {
    const home = result.homeStat?.[key];
    const away = result.awayStat?.[key];
    return {
      key,
      home: key === 'GAME_SCORE' ? gamePoints(home) : home,
      away: key === 'GAME_SCORE' ? gamePoints(away) : away,
      isActive: index === 0 || (hasPeriods && key === result.phase),
      isLastPeriod: hasPeriods && index > 0 && index === keys.length - 1,
    };
  });
}

export function hasServe(sport: string): boolean {
  return SETS.has(sport);
}

/** Returns "Ad" for the advantage in tennis, which is sent as a number above 40. */
export function gamePoints(points: number | null | undefined): ScoreValue {
  return points != null && points > 40 ? 'Ad' : points;
}

function furtherKeys(sport: string, phase: string | undefined): readonly string[] {
  if (SETS.has(sport)) return ['CURRENT_PERIOD_SCORE', 'GAME_SCORE'];
  if (HALVES.has(sport)) return ['FIRST_HALF'];
  if (!PERIODS.has(sport)) return [];
  const currentPeriod = Math.max(0, getPeriodNumberByPhase(phase));
  // In baseball, nine innings don't fit into a row, so only the current one is shown.
  return PERIOD_KEYS.slice(sport === 'BB' ? Math.max(0, currentPeriod - 1) : 0, currentPeriod);
}
