import type { LiveResult } from '../offer-data/live/live-records';
import { type ScoreValue, gamePoints } from '../live/live-score';
import { PERIOD_KEYS } from '../live/period-number';

/** One column of the score: a value for each side, and the conditions for showing it. */
export interface ResultColumn {
  readonly key: string;
  readonly home: ScoreValue;
  readonly away: ScoreValue;
  readonly showZero?: boolean;
  readonly showUnknown?: boolean;
  /** Marks the score of the match itself. */
  readonly isCurrent?: boolean;
}

type Result = Partial<Pick<LiveResult, 'homeStat' | 'awayStat' | 'phase'>>;
type Layout = 'sets' | 'periods' | 'halves' | 'players' | 'default';

/** By sport: layout of the score, number of periods, and number of periods that most matches have. */
const LAYOUTS: Readonly<Record<string, readonly [layout: Layout, total?: number, usual?: number]>> = {
  T: ['sets', 5, 3],
  V: ['sets', 5],
  TT: ['sets', 7, 5],
  S: ['halves'],
  ES: ['halves'],
  B: ['periods', 4],
  FB: ['periods', 4],
  BB: ['periods', 9],
  BV: ['periods', 3],
  BD: ['periods', 3],
  H: ['periods', 3],
  BS: ['periods', 3],
};
const ALWAYS_SHOWN = { showZero: true, showUnknown: true };
const UNKNOWN_SCORES = [-1, -2];

/** Tells whether the results mark who serves, as in all sports with sets. */
export const hasServe = (sport: string): boolean => LAYOUTS[sport]?.[0] === 'sets';

/**
 * Returns the number of columns for which every row of a sport reserves space, so that the scores are aligned.
 */
export function usualColumnCount(sport: string): number {
  const [, total = 0, usual = total] = LAYOUTS[sport] ?? [];
  return 1 + usual;
}

/** A match between players shows their points, whatever its sport. */
export function resultLayout(sport: string, { homeStat }: Result): Layout {
  const points = homeStat?.['PL_POINTS'];
  return points != null && points !== -2 ? 'players' : (LAYOUTS[sport]?.[0] ?? 'default');
}

/** `isCurrentPhase` tells whether a period, counted from 1, is being played. */
export function resultColumns(
  sport: string,
  result: Result,
  isLive: boolean,
  isCurrentPhase: (period: number) => boolean,
): readonly ResultColumn[] {
  const column = (key: string, conditions: Partial<ResultColumn> = {}): ResultColumn => ({
    key,
    home: result.homeStat?.[key],
    away: result.awayStat?.[key],
    ...conditions,
  });
  const [, total = 0] = LAYOUTS[sport] ?? [];
  const current = isLive
    ? column('CURRENT_SCORE', { showZero: true, isCurrent: true })
    : column('FULLTIME', { ...ALWAYS_SHOWN, isCurrent: true });
  const periods = PERIOD_KEYS.slice(0, total).map((key, index) =>
    column(key, { showZero: isCurrentPhase(index + 1) }),
  );
  switch (resultLayout(sport, result)) {
    case 'sets': {
      const [home, away] = [result.homeStat, result.awayStat].map((stat) => gamePoints(stat?.['GAME_SCORE']));
      return [
        isLive ? column('GAME_SCORE', { home, away, showZero: true, isCurrent: true }) : current,
        ...periods,
      ];
    }
    case 'periods':
      return [current, ...periods];
    case 'halves':
      return [
        ...(sport === 'S' ? [column('OVERTIME')] : []),
        current,
        column('FIRST_HALF', ALWAYS_SHOWN),
        column('FULLTIME_CORNERS'),
        column('FULLTIME_PENALTY'),
      ];
    case 'players':
      return [column('PL_POINTS', { away: '-', showZero: true })];
    case 'default':
      return [current, column('FIRST_HALF', ALWAYS_SHOWN)];
  }
}

/** Returns what a cell shows for its two values. An unknown away value hides the whole column. */
export function scoreCell({ home, away, showZero, showUnknown }: Omit<ResultColumn, 'key'>) {
  const isEmpty = (value: ScoreValue) => value == null || value === '';
  const isUnknown = (value: ScoreValue) => UNKNOWN_SCORES.includes(value as number);
  const isBlank = (isEmpty(home) && isEmpty(away)) || (!showZero && home === 0 && away === 0);
  if (isBlank) return { home: '', away: '', isShown: false };
  const unknownText = showUnknown ? '-' : '';
  const formatValue = (value: ScoreValue) => (isUnknown(value) ? unknownText : value);
  return { home: formatValue(home), away: formatValue(away), isShown: !!showUnknown || !isUnknown(away) };
}

/** Returns the number of cards, or an empty text if there are none. */
export function countCell(value: ScoreValue): ScoreValue {
  return !value || UNKNOWN_SCORES.includes(value as number) ? '' : value;
}
