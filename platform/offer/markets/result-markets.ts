/*
 * Derives winner, double chance, handicap and winning margin markets, mostly from one
 * distribution: the home score minus the away score. Each generator yields a special value with
 * chances in the same order as the market's tips, so reordering one side alone would attach
 * probabilities to the wrong tips. Variants spread an existing market and replace what differs,
 * which means they inherit later changes to it. Markets that need optional data yield nothing when
 * it is absent.
 */
import { localizedText } from '../../texts/localized-text.ts';
import type { Scores } from '../odds/scores.ts';
import { chanceAbove, chanceBelow, chanceOf } from '../odds/distribution.ts';
import { halfLines } from './lines.ts';
import { type Market, NO_LINE } from './market.ts';

/** Probabilities of home win, draw and away win. */
export function resultChances({ margin }: Pick<Scores, 'margin'>): readonly [number, number, number] {
  // A positive margin is a home win, zero a draw and a negative one an away win. The order home,
  // draw, away fits tips 1, X, 2, and callers also destructure it by position.
  return [chanceAbove(margin, 0), chanceOf(margin, 0), chanceBelow(margin, 0)];
}

export const RESULT: Market = {
  name: localizedText('Konačan ishod', 'Final result', 'Конечен исход'),
  betLine: 'main',
  tips: [
    { code: 1, caption: '1' },
    { code: 2, caption: 'X' },
    { code: 3, caption: '2' },
  ],
  layout: { picksPerRow: 3 },
  margin: 0.055,
  *chances({ whole }) {
    yield [NO_LINE, resultChances(whole)];
  },
};

export const WINNER: Market = {
  name: localizedText('Pobednik', 'Winner', 'Победник', 'Pobjednik'),
  betLine: 'main',
  tips: [
    { code: 1, caption: '1' },
    { code: 3, caption: '2' },
  ],
  layout: { picksPerRow: 2 },
  margin: 0.05,
  *chances({ winner }) {
    // The pair is passed on as it comes, home first, and must already exclude a draw, because
    // there is no tip for one.
    yield [NO_LINE, winner];
  },
};

/**
 * Keeps the generator of the spread market, so both offer the same probabilities. Only the name,
 * tip codes and captions differ.
 */
export const WINNER_WITH_EXTRA_TIME: Market = {
  ...WINNER,
  name: localizedText(
    'Pobednik sa produžecima',
    'Winner, overtime included',
    'Победник со продолженија',
    'Pobjednik sa produžecima',
  ),
  tips: [
    { code: 11, caption: '$h' },
    { code: 12, caption: '$a' },
  ],
};

export const DOUBLE_CHANCE: Market = {
  name: localizedText('Dupla šansa', 'Double chance', 'Двојна шанса'),
  betLine: 'main',
  tips: [
    { code: 4, caption: '1X' },
    { code: 5, caption: '12' },
    { code: 6, caption: 'X2' },
  ],
  layout: { picksPerRow: 3 },
  margin: 0.055,
  *chances({ whole }) {
    const [home, draw, away] = resultChances(whole);
    // Each result counts in two tips, so these chances add up to 2 rather than 1. With 0.5, 0.3
    // and 0.2 they are 0.8, 0.7 and 0.5.
    yield [NO_LINE, [home + draw, home + away, draw + away]];
  },
};

export function* handicaps({ margin }: Pick<Scores, 'margin'>, depth: number) {
  for (const line of halfLines(margin, depth)) {
    yield [`hcp=${-line}`, [chanceAbove(margin, line), chanceBelow(margin, line)]] as const;
  }
}

/** The home side starts with a lead or deficit of n and a half goals, so there is no draw. */
export const HANDICAP: Market = {
  name: localizedText('Hendikep', 'Handicap', 'Хендикеп'),
  betLine: 'handicap',
  tips: [
    { code: 9, caption: '1', displaySpecifiers: '{+hcp}' },
    { code: 10, caption: '2', displaySpecifiers: '{-hcp}' },
  ],
  special: { param: 'hcp', display: '{+hcp}' },
  layout: { picksPerRow: 2, specialValue: 'C', grouping: true },
  wideLayout: { specialValue: 'I' },
  margin: 0.05,
  *chances({ whole }, depth) {
    yield* handicaps(whole, depth);
  },
};

/** Handicap on the points or games of all sets together. */
export const HANDICAP_OF_ALL_SETS: Market = {
  ...HANDICAP,
  tips: HANDICAP.tips.map((tip, i) => ({ ...tip, code: 112 + i })),
  layout: { picksPerRow: 2, specialValue: 'I', grouping: true },
  wideLayout: undefined,
  // `points` is missing where no such scores exist, and then no rows appear. Doubling the depth
  // requests more lines than for the sets themselves.
  *chances({ points }, depth) {
    if (points) yield* handicaps(points, 2 * depth);
  },
};

/** One side starts with a lead of whole goals, so a draw is possible. */
export const THREE_WAY_HANDICAP: Market = {
  name: localizedText(
    'Hendikep sa nerešenim',
    'Three-way handicap',
    'Хендикеп со нерешено',
    'Hendikep sa neriješenim',
  ),
  betLine: 'handicap',
  tips: [
    { code: 14, caption: '1' },
    { code: 15, caption: 'X' },
    { code: 16, caption: '2' },
  ],
  special: { param: 'hcp', display: '{hcp:}' },
  layout: { picksPerRow: 3, specialValue: 'L', grouping: true },
  margin: 0.07,
  *chances({ whole: { margin } }, depth) {
    for (let start = -depth; start <= depth; start++) {
      // A start of zero would repeat the ordinary result, so depth 2 gives only -2, -1, 1 and 2.
      if (start === 0) continue;
      // Home wins if margin + start is above 0, that is, if the margin is above -start. With a
      // start of 1, losing by exactly one goal is the draw and losing by two is an away win.
      const chances = [chanceAbove(margin, -start), chanceOf(margin, -start), chanceBelow(margin, -start)];
      yield [`hcp=${start}`, chances];
    }
  },
};

/** Winner and margin in ranges of five points: 1-5, 6-10 and so on. */
export const WINNING_MARGIN: Market = {
  name: localizedText('Razlika u poenima', 'Winning margin', 'Разлика во поени'),
  betLine: 'special',
  tips: [
    { code: 101, caption: '$h' },
    { code: 102, caption: '$a' },
  ],
  special: { param: 'from', display: '{from}-{to}' },
  layout: { picksPerRow: 2, specialValue: 'L', grouping: true },
  margin: 0.11,
  *chances({ whole: { margin } }) {
    for (let from = 1; from <= 21; from += 5) {
      const between = (low: number, high: number) => chanceAbove(margin, low) - chanceAbove(margin, high);
      // `between` excludes its low bound and includes its high one. For `from` = 1 the home range
      // is above 0 up to 5, and the away range is above -6 up to -1, which means margins of -5 to
      // -1. The bounds are therefore not mirror images, and changing them symmetrically would
      // shift the away range by a point.
      const chances = [between(from - 1, from + 4), between(-from - 5, -from)];
      // Rows run from 1-5 to 21-25. A draw or a larger margin belongs to no row, so the chances do
      // not add up to 1.
      yield [`from=${from},to=${from + 4}`, chances];
    }
  },
};

/** Live only: result of the time still to be played, regardless of the current score. */
export const REST_RESULT: Market = {
  name: localizedText('Ostatak meča', 'Rest of the match', 'Остаток од мечот'),
  betLine: 'main',
  tips: [
    { code: 94, caption: '1' },
    { code: 95, caption: 'X' },
    { code: 96, caption: '2' },
  ],
  layout: { picksPerRow: 3 },
  margin: 0.07,
  *chances({ rest }) {
    // Uses only the remaining score, so a side that is behind can still win this market.
    if (rest) yield [NO_LINE, resultChances(rest)];
  },
};
