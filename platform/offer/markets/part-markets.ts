import { type Names, namesOf } from '../../texts/names.ts';
import type { Outlook } from '../odds/outlook.ts';
import type { Scores } from '../odds/scores.ts';
import { chanceAbove, chanceBelow, chanceOf, chanceOfOdd } from '../odds/spread.ts';
import { halfLines } from './lines.ts';
import { type Market, NO_LINE } from './market.ts';
import { DOUBLE_CHANCE, HANDICAP, RESULT, WINNER, handicaps, threeWays } from './result-markets.ts';
import { AWAY_TOTAL, HOME_TOTAL, NO, ODD_EVEN, TOTAL, YES, underOver } from './total-markets.ts';

/** What the parts of a match are called; their number comes from the special value. */
export const HALF = namesOf('poluvreme {part}', 'half {part}', 'полувреме {part}', 'poluvrijeme {part}');
export const PERIOD = namesOf('trećina {part}', 'period {part}', 'третина {part}');
export const QUARTER = namesOf('četvrtina {part}', 'quarter {part}', 'четвртина {part}');
export const INNING = namesOf('ining {part}', 'inning {part}', 'ининг {part}');
export const SET = namesOf('set {part}', 'set {part}', 'сет {part}');
export const FRAME = namesOf('frejm {part}', 'frame {part}', 'фрејм {part}');
export const LEG = namesOf('leg {part}', 'leg {part}', 'лег {part}');
export const MAP = namesOf('mapa {part}', 'map {part}', 'мапа {part}');

const MOST_PARTS = 11;
/** An outcome of a part has the code of the same outcome of the whole match, and so much more. */
const TIPS_OF_PARTS = 20;

const PART_RESULT: Market = { ...RESULT, name: namesOf('Ishod', 'Result', 'Исход') };
const PART_TOTAL: Market = { ...TOTAL, name: namesOf('Ukupno', 'Total', 'Вкупно') };

/** A market of the whole match asked again for every part of it. */
export function perPart(
  base: Market,
  part: Names,
  more: Partial<Market>,
  ask: (scores: Scores, depth: number) => Iterable<readonly [special: string, chances: readonly number[]]>,
): Market {
  return {
    ...base,
    name: namesOf(
      `${base.name.sr}, ${part.sr}`,
      `${base.name.en}, ${part.en}`,
      `${base.name.mk}, ${part.mk}`,
      `${base.name.ijekavian ?? base.name.sr}, ${part.ijekavian ?? part.sr}`,
    ),
    line: 'parts',
    tips: base.tips.map((tip) => ({ ...tip, code: TIPS_OF_PARTS + tip.code })),
    special: { param: 'part', display: '{!part}' },
    look: { picksPerRow: base.tips.length, specialValue: 'H', line: 'MIN' },
    wideLook: undefined,
    margin: base.margin + 0.02,
    ...more,
    *chances(outlook: Outlook, depth: number) {
      for (let number = 1; number <= MOST_PARTS; number++) {
        const scores = outlook.part(number);
        if (!scores) continue;
        for (const [special, chances] of ask(scores, depth)) {
          yield [special === NO_LINE ? `part=${number}` : `part=${number},${special}`, chances];
        }
      }
    },
  };
}

export const partResult = (part: Names) =>
  perPart(PART_RESULT, part, {}, (scores) => [[NO_LINE, threeWays(scores)]]);

export const partWinner = (part: Names) =>
  perPart(WINNER, part, {}, ({ margin }) => {
    const home = chanceAbove(margin, 0);
    return [[NO_LINE, [home, chanceBelow(margin, 0)]]];
  });

export const partDoubleChance = (part: Names) =>
  perPart(DOUBLE_CHANCE, part, {}, (scores) => {
    const [home, draw, away] = threeWays(scores);
    return [[NO_LINE, [home + draw, home + away, draw + away]]];
  });

export const partTotal = (part: Names) =>
  perPart(
    PART_TOTAL,
    part,
    {
      special: { param: 'total', display: '{total}' },
      look: { picksPerRow: 2, specialValue: 'L', line: 'AVG' },
    },
    ({ total }, depth) =>
      halfLines(total, Math.ceil(depth / 2), 0.5).map(
        (line) => [`total=${line}`, underOver(total, line)] as const,
      ),
  );

/** The handicap and the totals of both sides, asked again for every part. */
export const linesOfParts = (part: Names): readonly Market[] => {
  const tipsFrom = (code: number, { tips }: Market) => tips.map((tip, i) => ({ ...tip, code: code + i }));
  const look = { picksPerRow: 2, specialValue: 'L', line: 'AVG' } as const;
  const total = (market: Market, code: number, side: 'home' | 'away') =>
    perPart(
      market,
      part,
      { tips: tipsFrom(code, market), special: market.special, look },
      ({ [side]: spread }, depth) =>
        halfLines(spread, Math.ceil(depth / 2), 0.5).map(
          (line) => [`total=${line}`, underOver(spread, line)] as const,
        ),
    );
  return [
    perPart(
      HANDICAP,
      part,
      { tips: tipsFrom(140, HANDICAP), special: HANDICAP.special, look },
      (scores, depth) => handicaps(scores, Math.ceil(depth / 2)),
    ),
    total(HOME_TOTAL, 142, 'home'),
    total(AWAY_TOTAL, 144, 'away'),
  ];
};

export const partOddEven = (part: Names) =>
  perPart(ODD_EVEN, part, {}, ({ total }) => {
    const odd = chanceOfOdd(total);
    return [[NO_LINE, [odd, 1 - odd]]];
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

export const partBothScore = (part: Names) =>
  perPart(BOTH_SCORE, part, {}, (scores) => [[NO_LINE, bothScore(scores)]]);

function bothScore({ home, away }: Scores): readonly [number, number] {
  const both = (1 - chanceOf(home, 0)) * (1 - chanceOf(away, 0));
  return [both, 1 - both];
}
