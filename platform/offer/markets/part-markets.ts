/*
 * Turns markets of a whole match into markets for its halves, sets, maps and other parts. There
 * are two ways: `partMarket` makes a single market with the part's number as special value, and
 * `marketsPerPart` makes one market per part when the special value is already taken by a line.
 * Both copy the base market, extend its name, move its tip codes to a range of their own and add
 * 0.02 to the margin. Parts without scores yield no odds.
 */
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import type { Scores } from '../odds/scores.ts';
import { chanceAbove, chanceBelow, chanceOf, chanceOfOdd } from '../odds/distribution.ts';
import { halfLines } from './lines.ts';
import { type Market, NO_LINE } from './market.ts';
import { DOUBLE_CHANCE, HANDICAP, RESULT, WINNER, handicaps, resultChances } from './result-markets.ts';
import { AWAY_TOTAL, HOME_TOTAL, NO, ODD_EVEN, TOTAL, YES, underOver } from './total-markets.ts';

/** Name of a match's parts, and their maximum number. */
export interface Part {
  readonly name: LocalizedText;
  /**
   * `marketsPerPart` returns this many markets, so a change here also shifts the ids of the
   * markets that follow them in a sport's list.
   */
  readonly most: number;
}

const part = (most: number, ...names: Parameters<typeof localizedText>): Part => ({
  name: localizedText(...names),
  most,
});
export const HALF = part(2, 'poluvreme {part}', 'half {part}', 'полувреме {part}', 'poluvrijeme {part}');
export const PERIOD = part(3, 'trećina {part}', 'period {part}', 'третина {part}');
export const QUARTER = part(4, 'četvrtina {part}', 'quarter {part}', 'четвртина {part}');
export const INNING = part(9, 'ining {part}', 'inning {part}', 'ининг {part}');
export const SET = part(5, 'set {part}', 'set {part}', 'сет {part}');
export const FRAME = part(9, 'frejm {part}', 'frame {part}', 'фрејм {part}');
export const LEG = part(11, 'leg {part}', 'leg {part}', 'лег {part}');
export const MAP = part(3, 'mapa {part}', 'map {part}', 'мапа {part}');

/** Added to the code of a tip on the whole match to get the code of the same tip on a part. */
const PART_TIP_OFFSET = 20;
/**
 * Multiplied by the number of the part: code 17 would become 1017 on the first part and 2017 on
 * the second. Base codes have to stay below 1000.
 */
const NUMBERED_PART_TIP_OFFSET = 1000;

const PART_RESULT: Market = { ...RESULT, name: localizedText('Ishod', 'Result', 'Исход') };
const PART_TOTAL: Market = { ...TOTAL, name: localizedText('Ukupno', 'Total', 'Вкупно') };

/** Returns the lines of a part with the probabilities of their tips. */
type GetLines = (
  scores: Scores,
  depth: number,
) => Iterable<readonly [special: string, chances: readonly number[]]>;

/**
 * Joins the two names in every language: "Total, half 2" with a number, or "Result, half {part}"
 * with the default, which leaves the placeholder to be filled in later. If one of the names has no
 * ijekavian form, its Serbian one is used.
 */
const partMarketName = (base: LocalizedText, { name }: Part, number = '{part}'): LocalizedText => {
  const join = (whole: string, part: string) => `${whole}, ${part.replace('{part}', number)}`;
  const { sr, en, mk, ijekavian = sr } = base;
  return localizedText(
    join(sr, name.sr),
    join(en, name.en),
    join(mk, name.mk),
    join(ijekavian, name.ijekavian ?? name.sr),
  );
};

/** Offers a market of the whole match for its parts, with the part as the special value ("part=1"). */
function partMarket(base: Market, part: Part, chancesOf: (scores: Scores) => readonly number[]): Market {
  // All parts share the same tip codes, for example 37 and 38 for `BOTH_SCORE`. Base codes up to
  // 20 end at 40, just before those of `HALF_AND_FULL`.
  return {
    ...base,
    name: partMarketName(base.name, part),
    betLine: 'parts',
    tips: base.tips.map((tip) => ({ ...tip, code: PART_TIP_OFFSET + tip.code })),
    special: { param: 'part', display: '{!part}' },
    layout: { picksPerRow: base.tips.length, specialValue: 'L', line: 'MIN', grouping: true },
    wideLayout: undefined,
    margin: base.margin + 0.02,
    *chances(probabilities) {
      for (let number = 1; number <= part.most; number++) {
        const scores = probabilities.part(number);
        if (scores) yield [`part=${number}`, chancesOf(scores)];
      }
    },
  };
}

/**
 * Offers a market for the parts of a match if its special value is already used for lines: each part gets a
 * market of its own.
 */
export function marketsPerPart(base: Market, part: Part, getLines: GetLines): readonly Market[] {
  return Array.from({ length: part.most }, (_, i) => ({
    ...base,
    name: partMarketName(base.name, part, String(i + 1)),
    betLine: 'parts',
    tips: base.tips.map((tip) => ({ ...tip, code: NUMBERED_PART_TIP_OFFSET * (i + 1) + tip.code })),
    margin: base.margin + 0.02,
    // Unlike in `partMarket`, the special value stays that of the base, such as "total=2.5". The
    // part shows in the name and in the tip codes.
    *chances(probabilities, depth) {
      const scores = probabilities.part(i + 1);
      if (scores) yield* getLines(scores, depth);
    },
  }));
}

export const partResult = (part: Part) => partMarket(PART_RESULT, part, resultChances);

/**
 * There is no tip for a level score, so the two chances add up to 1 only if the part can't end in
 * a draw.
 */
export const partWinner = (part: Part) =>
  partMarket(WINNER, part, ({ margin }) => [chanceAbove(margin, 0), chanceBelow(margin, 0)]);

export const partDoubleChance = (part: Part) =>
  partMarket(DOUBLE_CHANCE, part, (scores) => {
    const [home, draw, away] = resultChances(scores);
    // Each tip covers two of the three results, so the chances add up to 2: 0.5, 0.3 and 0.2
    // become 0.8, 0.7 and 0.5.
    return [home + draw, home + away, draw + away];
  });

/**
 * Parts get half as many lines on each side as the whole match, rounded up: a depth of 3 becomes
 * 2, which gives at most five lines. Lines below 0.5 are dropped, as a total can't be negative.
 */
const totals =
  (side: 'total' | 'home' | 'away'): GetLines =>
  (scores, depth) =>
    halfLines(scores[side], Math.ceil(depth / 2), 0.5).map((line) => [
      `total=${line}`,
      underOver(scores[side], line),
    ]);

export const partTotals = (part: Part) => marketsPerPart(PART_TOTAL, part, totals('total'));

/** Handicap and team totals of every part. */
export const linesOfParts = (part: Part): readonly Market[] => [
  ...marketsPerPart(HANDICAP, part, (scores, depth) => handicaps(scores, Math.ceil(depth / 2))),
  ...marketsPerPart(HOME_TOTAL, part, totals('home')),
  ...marketsPerPart(AWAY_TOTAL, part, totals('away')),
];

export const partOddEven = (part: Part) =>
  partMarket(ODD_EVEN, part, ({ total }) => {
    // Zero counts as even, so a part without goals belongs to the second tip.
    const odd = chanceOfOdd(total);
    return [odd, 1 - odd];
  });

export const BOTH_SCORE: Market = {
  name: localizedText('Oba tima daju gol', 'Both teams score', 'Двата тима даваат гол'),
  betLine: 'main',
  tips: [
    { code: 17, caption: YES },
    { code: 18, caption: NO },
  ],
  layout: { picksPerRow: 2 },
  margin: 0.055,
  *chances({ whole }) {
    yield [NO_LINE, bothScore(whole)];
  },
};

export const partBothScore = (part: Part) => partMarket(BOTH_SCORE, part, bothScore);

/**
 * Multiplies the chances that each side scores at least once. If they stay without a goal with 0.3
 * and 0.4, both score with 0.7 * 0.6 = 0.42, and the other tip gets 0.58.
 */
function bothScore({ home, away }: Scores): readonly [number, number] {
  const both = (1 - chanceOf(home, 0)) * (1 - chanceOf(away, 0));
  return [both, 1 - both];
}
