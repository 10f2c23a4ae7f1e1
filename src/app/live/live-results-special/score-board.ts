import type { LiveResult } from '../../offer-data/live/live-records';
import { type ScoreValue, gamePoints } from '../live-score';
import { PERIOD_KEYS, getPeriodNumberByPhase } from '../period-number';

/**
 * One column of a score board: a title, or an icon with the text key of its meaning, and a value for each side.
 */
export interface BoardColumn {
  readonly key: string;
  readonly title?: string;
  readonly icon?: (typeof COUNTS)[number]['icon'];
  readonly name?: (typeof COUNTS)[number]['name'];
  readonly home: ScoreValue;
  readonly away: ScoreValue;
  /** Marks the current score and the period that is being played. */
  readonly isActive: boolean;
}

export interface ScoreBoard {
  readonly layout: Layout;
  readonly columns: readonly BoardColumn[];
  /** The side that serves, in sports that show it. */
  readonly serving?: 'HOME' | 'AWAY';
}

type Layout = 'sets' | 'halves' | 'periods' | 'maps' | 'default';

/**
 * Layout of the score on the match page and number of periods, by sport. All other sports have the default
 * layout.
 */
const LAYOUTS: Readonly<Record<string, readonly [layout: Layout, total?: number]>> = {
  T: ['sets', 5],
  V: ['sets', 5],
  VT: ['sets', 5],
  TT: ['sets', 7],
  S: ['halves'],
  B: ['periods', 4],
  FB: ['periods', 4],
  EB: ['periods', 4],
  BB: ['periods', 9],
  BV: ['periods', 3],
  BD: ['periods', 3],
  H: ['periods', 3],
  BS: ['periods', 3],
  LL: ['maps'],
  D2: ['maps'],
  E: ['maps'],
  CS: ['maps', 7],
};

const COUNTS = [
  { key: 'FULLTIME_YC', icon: 'results--yellow-card', name: 'results.yellow_cards' },
  { key: 'FULLTIME_RC', icon: 'results--red-card', name: 'results.red_cards' },
  { key: 'FULLTIME_CORNERS', icon: 'icon-corner results--corner', name: 'results.corners' },
  { key: 'FULLTIME_PENALTY', icon: 'icon-penalty results--penalty', name: 'results.penalties' },
] as const;

/** Basketball with three players a side has no halves. */
const SPORT_WITHOUT_HALVES = 'B3';

export function scoreBoard(sport: string, result: LiveResult): ScoreBoard {
  const { homeStat, awayStat, phase, servingPlayer } = result;
  const column = (key: string, extraFields: Partial<BoardColumn>): BoardColumn => ({
    key,
    home: homeStat?.[key],
    away: awayStat?.[key],
    isActive: false,
    ...extraFields,
  });
  const current = column('CURRENT_SCORE', { title: 'R', isActive: true });
  const firstHalf = column('FIRST_HALF', { title: 'HT' });
  const [layout, total = 0] = LAYOUTS[sport] ?? ['default'];
  const currentPeriod = layout === 'maps' ? null : getPeriodNumberByPhase(phase);
  const periods = PERIOD_KEYS.slice(0, total).map((key, index) =>
    column(key, {
      title: String(index + 1),
      home: knownScore(homeStat?.[key]),
      away: knownScore(awayStat?.[key]),
      isActive: currentPeriod === index + 1,
    }),
  );

  switch (layout) {
    case 'sets': {
      const points = (stat: LiveResult['homeStat']) =>
        gamePoints(stat?.['GAME_SCORE']) ?? stat?.['CURRENT_SCORE'];
      const serving = servingPlayer === 'HOME' || servingPlayer === 'AWAY' ? servingPlayer : undefined;
      return {
        layout,
        columns: [{ ...current, home: points(homeStat), away: points(awayStat) }, ...periods],
        serving,
      };
    }
    case 'halves':
      return {
        layout,
        columns: [current, firstHalf, ...COUNTS.map(({ key, ...look }) => column(key, look))],
      };
    case 'periods':
      return { layout, columns: [current, ...periods] };
    case 'maps':
      return { layout, columns: [{ ...current, title: '', isActive: false }, ...periods] };
    case 'default': {
      // `null` means that the match has no first half. If the value is missing, it may still arrive.
      const hasHalves = [homeStat, awayStat].some((stat) => stat?.['FIRST_HALF'] !== null);
      return {
        layout,
        columns: sport !== SPORT_WITHOUT_HALVES && hasHalves ? [current, firstHalf] : [current],
      };
    }
  }
}

/** Negative values stand for an unknown score. */
function knownScore(score: number | null | undefined): ScoreValue {
  return score != null && score >= 0 ? score : null;
}
