import type { LiveResult } from '../offer-data/live/live-records';
import { PERIOD_KEYS, getPeriodNumberByPhase } from './period-number';

export type ScoreValue = number | string | null | undefined;

/** One figure for each side. */
export interface ScoreColumn {
  readonly key: string;
  readonly home: ScoreValue;
  readonly away: ScoreValue;
  /** The score of the match, or of the phase that runs. */
  readonly isActive: boolean;
  readonly isLastPeriod: boolean;
}

const SETS = new Set(['T', 'V', 'VT', 'BV', 'TT', 'BD', 'SQ', 'SN']);
const PERIODS = new Set(['B', 'EB', 'VB', 'BB', 'FB']);
const HALVES = new Set(['S', 'ES', 'FS']);

/** How a row of the live list lays out the score of a sport. */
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

/** Tennis sends the advantage as a figure above 40. */
export function gamePoints(points: number | null | undefined): ScoreValue {
  return points != null && points > 40 ? 'Ad' : points;
}

function furtherKeys(sport: string, phase: string | undefined): readonly string[] {
  if (SETS.has(sport)) return ['CURRENT_PERIOD_SCORE', 'GAME_SCORE'];
  if (HALVES.has(sport)) return ['FIRST_HALF'];
  if (!PERIODS.has(sport)) return [];
  const running = Math.max(0, getPeriodNumberByPhase(phase));
  // Nine innings do not fit into a row.
  return PERIOD_KEYS.slice(sport === 'BB' ? Math.max(0, running - 1) : 0, running);
}
