import { type LocalizedText, localizedText, translate } from '../../texts/localized-text.ts';
import type { MatchProbabilities } from '../odds/probabilities.ts';

/** An outcome of a market. A code means the same outcome in every sport. */
export interface Tip {
  readonly code: number;
  /** Caption template; a plain string if it is the same in all languages. */
  readonly caption: LocalizedText | string;
  /** Template for the special value of this tip. A handicap is "-1.5" for one side and "+1.5" for the other. */
  readonly displaySpecifiers?: string;
}

/** Returns the caption template of a tip in a language. */
export const captionOf = ({ caption }: Tip, language: string) =>
  typeof caption === 'string' ? caption : translate(caption, language);

/** A tip at a fixed special value, for markets that consist of such picks (correct score, for example). */
interface MarketPick {
  readonly tip: number;
  readonly specialValue: string;
}

/** How bet pages display a market. */
export interface MarketLayout {
  readonly picksPerRow: number;
  /** Position of the special value: left, right, centre (after the first odd), inside the buttons, header. */
  readonly specialValue?: 'L' | 'R' | 'C' | 'I' | 'H';
  /** Line shown in a list row: the balanced one or the lowest. */
  readonly line?: 'AVG' | 'MIN';
  /** One header for all special values instead of one for each. */
  readonly grouping?: true;
}

export interface Market {
  /** The market that this one shows under other captions, with the same tips and odds. */
  readonly viewOf?: Market;
  /** Caption template. */
  readonly name: LocalizedText;
  /** Filter button of the match page under which the market appears. */
  readonly betLine: keyof typeof BET_LINES;
  readonly tips: readonly Tip[];
  /** Name of the special value, and the template that displays it. */
  readonly special?: { readonly param: string; readonly display: string };
  readonly picks?: readonly MarketPick[];
  readonly hidePicksWithoutOdd?: true;
  readonly layout: MarketLayout;
  /** Differences on wide screens. */
  readonly wideLayout?: Partial<MarketLayout>;
  /** The operator's margin: 0.05 is 5%. */
  readonly margin: number;
  /**
   * Returns the probabilities of the tips for every special value. `depth` is the number of lines on each side
   * of the balanced one.
   */
  chances(
    probabilities: MatchProbabilities,
    depth: number,
  ): Iterable<readonly [specialValue: string, chances: readonly number[]]>;
}

/** Kinds of special values, as clients expect them. `null` if the market has none. */
export function specialValueTypesOf({ special, betLine }: Market): readonly string[] | null {
  if (!special) return null;
  return [betLine === 'handicap' ? 'HANDICAP' : 'OVER_UNDER'];
}

/** Special value of markets that have none. */
export const NO_LINE = 'NULL';

/** Parses the specifiers of a special value such as "part=2,total=0.5". Plain values such as "9.5" have none. */
export function specifiersOf(specialValue: string): ReadonlyMap<string, string> {
  const pairs = specialValue.split(',').map((specifier) => specifier.split('='));
  return new Map(pairs.flatMap(([name, value]) => (value === undefined ? [] : [[name!, value]])));
}

export const BET_LINES = {
  main: { code: 1, name: localizedText('Osnovno', 'Main', 'Основно') },
  total: { code: 2, name: localizedText('Ukupno', 'Totals', 'Вкупно') },
  handicap: { code: 3, name: localizedText('Hendikep', 'Handicaps', 'Хендикеп') },
  parts: { code: 4, name: localizedText('Delovi meča', 'Match parts', 'Делови од мечот', 'Dijelovi meča') },
  combined: { code: 5, name: localizedText('Kombinacije', 'Combinations', 'Комбинации') },
  players: { code: 6, name: localizedText('Strelci', 'Scorers', 'Стрелци') },
  special: { code: 7, name: localizedText('Specijali', 'Specials', 'Специјали') },
} as const;
