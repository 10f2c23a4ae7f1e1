import type { LiveResult } from '../../offer-data/live/live-records';
import { type ScoreValue, gamePoints } from '../live-score';
import { PERIOD_KEYS, getPeriodNumberByPhase } from '../period-number';

/** One column of a board: its title, or an icon and the text key of what it stands for, and a figure for each side. */
export interface BoardColumn {
  readonly key: string;
  readonly title?: string;
  readonly icon?: (typeof COUNTS)[number]['icon'];
  readonly name?: (typeof COUNTS)[number]['name'];
  readonly home: ScoreValue;
  readonly away: ScoreValue;
  /** The running score, or the part that is being played. */
  readonly isActive: boolean;
}

export interface ScoreBoard {
  readonly layout: Layout;
  readonly columns: readonly BoardColumn[];
  /** Who serves, in the sports that mark it. */
  readonly serving?: 'HOME' | 'AWAY';
}

type Layout = 'sets' | 'halves' | 'periods' | 'maps' | 'default';

/** How the match page lays out the score of a sport, and how many parts it shows; any other sport has none. */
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

/** Basketball with three players a side is played in one go. */
const WITHOUT_HALVES = 'B3';

export function scoreBoard(sport: string, result: LiveResult): ScoreBoard {
  const { homeStat, awayStat, phase, servingPlayer } = result;
  const column = (key: string, more: Partial<BoardColumn>): BoardColumn => ({
    key,
    home: homeStat?.[key],
    away: awayStat?.[key],
    isActive: false,
    ...more,
  });
  const current = column('CURRENT_SCORE', { title: 'R', isActive: true });
  const firstHalf = column('FIRST_HALF', { title: 'HT' });
  const [layout, total = 0] = LAYOUTS[sport] ?? ['default'];
  const running = layout === 'maps' ? null : getPeriodNumberByPhase(phase);
  const parts = PERIOD_KEYS.slice(0, total).map((key, index) =>
    column(key, {
      title: String(index + 1),
      home: known(homeStat?.[key]),
      away: known(awayStat?.[key]),
      isActive: running === index + 1,
    }),
  );

  switch (layout) {
    case 'sets': {
      const points = (stat: LiveResult['homeStat']) =>
        gamePoints(stat?.['GAME_SCORE']) ?? stat?.['CURRENT_SCORE'];
      const serving = servingPlayer === 'HOME' || servingPlayer === 'AWAY' ? servingPlayer : undefined;
      return {
        layout,
        columns: [{ ...current, home: points(homeStat), away: points(awayStat) }, ...parts],
        serving,
      };
    }
    case 'halves':
      return {
        layout,
        columns: [current, firstHalf, ...COUNTS.map(({ key, ...look }) => column(key, look))],
      };
    case 'periods':
      return { layout, columns: [current, ...parts] };
    case 'maps':
      return { layout, columns: [{ ...current, title: '', isActive: false }, ...parts] };
    case 'default': {
      // The platform says null where a match has no first half; one that it leaves out may still come.
      const hasHalves = [homeStat, awayStat].some((stat) => stat?.['FIRST_HALF'] !== null);
      return { layout, columns: sport !== WITHOUT_HALVES && hasHalves ? [current, firstHalf] : [current] };
    }
  }
}

/** A figure below 0 stands for an unknown one. */
function known(score: number | null | undefined): ScoreValue {
  return score != null && score >= 0 ? score : null;
}
