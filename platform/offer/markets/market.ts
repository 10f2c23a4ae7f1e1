import { type Names, namesOf } from '../../texts/names.ts';
import type { Outlook } from '../odds/outlook.ts';

/** One outcome. The same code names the same outcome in every sport. */
export interface Tip {
  readonly code: number;
  /** A caption template; most need no translation. */
  readonly caption: Names | string;
  /** How the outcome writes the special value of its market: a handicap is "-1.5" for one side, "+1.5" for the other. */
  readonly displaySpecifiers?: string;
}

/** An outcome of a market that is made of single picks, each with a special value of its own. */
export interface Pick {
  readonly tip: number;
  readonly specialValue: string;
}

/** How a bet page draws a market. */
export interface Look {
  readonly picksPerRow: number;
  /** Where the special value stands: left, right, after the first odd, inside the buttons, in the header. */
  readonly specialValue?: 'L' | 'R' | 'C' | 'I' | 'H';
  /** The line that a list row shows: the balanced one, or the lowest. */
  readonly line?: 'AVG' | 'MIN';
  /** One header for all special values. */
  readonly grouping?: true;
}

export interface Market {
  /** Another view of that market: it has the same tips and odds under captions of its own. */
  readonly viewOf?: Market;
  /** A caption template. */
  readonly name: Names;
  /** The filter button of a match page that shows the market. */
  readonly line: keyof typeof BET_LINES;
  readonly tips: readonly Tip[];
  /** The name of the special value, and how it is written. */
  readonly special?: { readonly param: string; readonly display: string };
  readonly picks?: readonly Pick[];
  readonly hidePicksWithoutOdd?: true;
  readonly look: Look;
  /** On a wide screen, where it differs. */
  readonly wideLook?: Partial<Look>;
  /** The operator's share. */
  readonly margin: number;
  /** Every special value on offer with the chances of the tips; `depth` lines on either side of the balanced one. */
  chances(
    outlook: Outlook,
    depth: number,
  ): Iterable<readonly [specialValue: string, chances: readonly number[]]>;
}

/** The special value of a market that has none. */
export const NO_LINE = 'NULL';

export const BET_LINES = {
  main: { code: 1, name: namesOf('Osnovno', 'Main', 'Основно') },
  total: { code: 2, name: namesOf('Ukupno', 'Totals', 'Вкупно') },
  handicap: { code: 3, name: namesOf('Hendikep', 'Handicaps', 'Хендикеп') },
  parts: { code: 4, name: namesOf('Delovi meča', 'Match parts', 'Делови од мечот', 'Dijelovi meča') },
  combined: { code: 5, name: namesOf('Kombinacije', 'Combinations', 'Комбинации') },
  players: { code: 6, name: namesOf('Strelci', 'Scorers', 'Стрелци') },
  special: { code: 7, name: namesOf('Specijali', 'Specials', 'Специјали') },
} as const;
