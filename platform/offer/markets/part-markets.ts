import { type Names, namesOf } from '../../texts/names.ts';
import type { Scores } from '../odds/scores.ts';
import { chanceAbove, chanceBelow, chanceOf, chanceOfOdd } from '../odds/spread.ts';
import { halfLines } from './lines.ts';
import { type Market, NO_LINE } from './market.ts';
import { DOUBLE_CHANCE, HANDICAP, RESULT, WINNER, handicaps, threeWays } from './result-markets.ts';
import { AWAY_TOTAL, HOME_TOTAL, NO, ODD_EVEN, TOTAL, YES, underOver } from './total-markets.ts';

/** Name of a match's parts, and their maximum number. */
export interface Part {
  readonly name: Names;
  readonly most: number;
}

const part = (most: number, ...names: Parameters<typeof namesOf>): Part => ({
  name: namesOf(...names),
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
const TIPS_OF_PARTS = 20;
const TIPS_OF_ONE_PART = 1000;

const PART_RESULT: Market = { ...RESULT, name: namesOf('Ishod', 'Result', 'Исход') };
const PART_TOTAL: Market = { ...TOTAL, name: namesOf('Ukupno', 'Total', 'Вкупно') };

/** Returns the lines of a part with the probabilities of their tips. */
type AskLines = (
  scores: Scores,
  depth: number,
) => Iterable<readonly [special: string, chances: readonly number[]]>;

const nameIn = (base: Names, { name }: Part, number = '{part}'): Names => {
  const of = (whole: string, part: string) => `${whole}, ${part.replace('{part}', number)}`;
  const { sr, en, mk, ijekavian = sr } = base;
  return namesOf(of(sr, name.sr), of(en, name.en), of(mk, name.mk), of(ijekavian, name.ijekavian ?? name.sr));
};

/** Offers a market of the whole match for its parts, with the part as the special value ("part=1"). */
export function perPart(base: Market, part: Part, chancesOf: (scores: Scores) => readonly number[]): Market {
  return {
    ...base,
    name: nameIn(base.name, part),
    line: 'parts',
    tips: base.tips.map((tip) => ({ ...tip, code: TIPS_OF_PARTS + tip.code })),
    special: { param: 'part', display: '{!part}' },
    look: { picksPerRow: base.tips.length, specialValue: 'L', line: 'MIN', grouping: true },
    wideLook: undefined,
    margin: base.margin + 0.02,
    *chances(outlook) {
      for (let number = 1; number <= part.most; number++) {
        const scores = outlook.part(number);
        if (scores) yield [`part=${number}`, chancesOf(scores)];
      }
    },
  };
}

/**
 * Offers a market for the parts of a match if its special value is already used for lines: each part gets a
 * market of its own.
 */
export function inEachPart(base: Market, part: Part, ask: AskLines): readonly Market[] {
  return Array.from({ length: part.most }, (_, i) => ({
    ...base,
    name: nameIn(base.name, part, String(i + 1)),
    line: 'parts',
    tips: base.tips.map((tip) => ({ ...tip, code: TIPS_OF_ONE_PART * (i + 1) + tip.code })),
    margin: base.margin + 0.02,
    *chances(outlook, depth) {
      const scores = outlook.part(i + 1);
      if (scores) yield* ask(scores, depth);
    },
  }));
}

export const partResult = (part: Part) => perPart(PART_RESULT, part, threeWays);

export const partWinner = (part: Part) =>
  perPart(WINNER, part, ({ margin }) => [chanceAbove(margin, 0), chanceBelow(margin, 0)]);

export const partDoubleChance = (part: Part) =>
  perPart(DOUBLE_CHANCE, part, (scores) => {
    const [home, draw, away] = threeWays(scores);
    return [home + draw, home + away, draw + away];
  });

const totals =
  (of: 'total' | 'home' | 'away'): AskLines =>
  ({ [of]: spread }, depth) =>
    halfLines(spread, Math.ceil(depth / 2), 0.5).map((line) => [`total=${line}`, underOver(spread, line)]);

export const partTotals = (part: Part) => inEachPart(PART_TOTAL, part, totals('total'));

/** Handicap and team totals of every part. */
export const linesOfParts = (part: Part): readonly Market[] => [
  ...inEachPart(HANDICAP, part, (scores, depth) => handicaps(scores, Math.ceil(depth / 2))),
  ...inEachPart(HOME_TOTAL, part, totals('home')),
  ...inEachPart(AWAY_TOTAL, part, totals('away')),
];

export const partOddEven = (part: Part) =>
  perPart(ODD_EVEN, part, ({ total }) => {
    const odd = chanceOfOdd(total);
    return [odd, 1 - odd];
  });

export const BOTH_SCORE: Market = {
  name: namesOf('Oba tima daju gol', 'Both teams score', 'Двата тима даваат гол'),
  line: 'main',
  tips: [
    { code: 17, caption: YES },
    { code: 18, caption: NO },
  ],
  look: { picksPerRow: 2 },
  margin: 0.055,
  *chances({ whole }) {
    yield [NO_LINE, bothScore(whole)];
  },
};

export const partBothScore = (part: Part) => perPart(BOTH_SCORE, part, bothScore);

function bothScore({ home, away }: Scores): readonly [number, number] {
  const both = (1 - chanceOf(home, 0)) * (1 - chanceOf(away, 0));
  return [both, 1 - both];
}
