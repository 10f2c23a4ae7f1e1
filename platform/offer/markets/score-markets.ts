/*
 * Builds combined, yes-or-no and exact-goal markets from the score probabilities. Combinations
 * pair the answers of two questions and add up the probability of the scores where both hold,
 * which respects the link between the questions; multiplying their separate chances would not. The
 * yes-or-no markets instead multiply chances of the two halves, treating the halves as
 * independent. Tip codes are counted up from a first code by position, so the order of answers is
 * part of each market's identity. All results end up in one exported list.
 */
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import type { Scores } from '../odds/scores.ts';
import { type Distribution, chanceAbove, chanceBelow, chanceOf } from '../odds/distribution.ts';
import { EVERY_LINE, halfLines } from './lines.ts';
import { type Market, NO_LINE, type Tip } from './market.ts';
import { HALF, marketsPerPart } from './part-markets.ts';
import { NO, YES } from './total-markets.ts';

/** A question about the final score, with its possible answers. Several can be right at once: 1X and 12. */
interface BasicMarket {
  readonly name: LocalizedText;
  /**
   * Questions without a line ignore the third argument. Captions may hold placeholders that are
   * filled from the special value.
   */
  readonly outcomes: readonly (readonly [
    caption: string,
    holds: (home: number, away: number, line: number) => boolean,
  ])[];
}

const RESULT: BasicMarket = {
  name: localizedText('Ishod', 'Result', 'Исход'),
  outcomes: [
    ['1', (home, away) => home > away],
    ['X', (home, away) => home === away],
    ['2', (home, away) => home < away],
  ],
};
const DOUBLE_CHANCE: BasicMarket = {
  name: localizedText('Dupla šansa', 'Double chance', 'Двојна шанса'),
  outcomes: [
    ['1X', (home, away) => home >= away],
    ['12', (home, away) => home !== away],
    ['X2', (home, away) => home <= away],
  ],
};
const BOTH_SCORE: BasicMarket = {
  name: localizedText('Oba tima daju gol', 'Both score', 'Двата тима даваат гол'),
  outcomes: [
    ['GG', (home, away) => home > 0 && away > 0],
    ['NG', (home, away) => home === 0 || away === 0],
  ],
};
/**
 * Both comparisons are strict, so a score equal to the line would win neither tip; half lines rule
 * that out. For `total=2.5` the captions become 0-2 and 3+.
 */
const TOTAL: BasicMarket = {
  name: localizedText('Ukupno golova', 'Total', 'Вкупно голови'),
  outcomes: [
    ['0-{(total-0.5)}', (home, away, line) => home + away < line],
    ['{(total+0.5)}+', (home, away, line) => home + away > line],
  ],
};

/** Market that combines two questions about the same score. A tip wins if both of its answers are right. */
function combinationOf(
  one: BasicMarket,
  other: BasicMarket,
  firstTip: number,
  isOfHalves = false,
): readonly Market[] {
  // The second question forms the outer loop, and this order fixes the tip codes. For result and
  // total from 230, codes 230 to 232 are 1, X and 2 with the low total, and 233 to 235 the same
  // with the high one. It also puts the answers of the first question side by side, as
  // `picksPerRow` is their number.
  const pairs = other.outcomes.flatMap(([second, isSecond]) =>
    one.outcomes.map(([first, isFirst]) => ({
      caption: `${first} & ${second}`,
      holds: (home: number, away: number, line: number) =>
        isFirst(home, away, line) && isSecond(home, away, line),
    })),
  );
  // Compares by identity, so a copy of the total question would be treated as having no lines.
  // Only the second question is checked, which is why the total must be passed as `other`.
  const hasLines = other === TOTAL;
  function* getLines(scores: Scores, depth: number) {
    const isSettling = depth === EVERY_LINE;
    // Apart from EVERY_LINE, the requested depth is replaced by 1, since each line already brings
    // four or six tips. Without lines, the single 0 merely makes the loop run once; the answers
    // ignore it.
    const lines = hasLines ? halfLines(scores.total, isSettling ? depth : 1, 0.5) : [0];
    for (const line of lines) {
      const chances = pairs.map(({ holds }) => chanceThat(scores, (home, away) => holds(home, away, line)));
      // Skips lines with an impossible combination, e.g. a goal by both sides and fewer than two in total.
      if (!isSettling && chances.includes(0)) continue;
      yield [hasLines ? `total=${line}` : NO_LINE, chances] as const;
    }
  }
  // The names of the second question are put in lower case because they land in the middle of the
  // combined name.
  const market: Market = {
    name: localizedText(
      `${one.name.sr} i ${other.name.sr.toLowerCase()}`,
      `${one.name.en} and ${other.name.en.toLowerCase()}`,
      `${one.name.mk} и ${other.name.mk.toLowerCase()}`,
    ),
    betLine: 'combined',
    tips: pairs.map(({ caption }, i) => ({ code: firstTip + i, caption })),
    special: hasLines ? { param: 'total', display: '{total}' } : undefined,
    layout: { picksPerRow: one.outcomes.length, grouping: true },
    margin: 0.1,
    chances: ({ whole }, depth) => getLines(whole, depth),
  };
  // For halves the match market serves only as the template and is not returned itself. `getLines`
  // is handed over separately because it works on whichever scores it is given.
  return isOfHalves ? marketsPerPart(market, HALF, getLines) : [market];
}

/**
 * Walks through the grid of scores and adds the joint probability of those that satisfy the
 * condition. `from` is the score that the first array entry stands for: with `from` = 1 and three
 * entries, the scores are 1, 2 and 3.
 */
function chanceThat({ home, away, at }: Scores, holds: (home: number, away: number) => boolean): number {
  let chance = 0;
  for (let h = home.from; h < home.from + home.chances.length; h++) {
    for (let a = away.from; a < away.from + away.chances.length; a++) if (holds(h, a)) chance += at(h, a);
  }
  return chance;
}

/**
 * Each first code must leave room for all pairs before it. Three answers times two take 200 to
 * 205, so the next market starts at 206.
 */
const COMBINATIONS = [
  combinationOf(DOUBLE_CHANCE, TOTAL, 200),
  combinationOf(DOUBLE_CHANCE, BOTH_SCORE, 206),
  combinationOf(BOTH_SCORE, TOTAL, 212),
  combinationOf(RESULT, TOTAL, 230, true),
  combinationOf(RESULT, BOTH_SCORE, 236, true),
  combinationOf(DOUBLE_CHANCE, TOTAL, 242, true),
  combinationOf(DOUBLE_CHANCE, BOTH_SCORE, 248, true),
  combinationOf(BOTH_SCORE, TOTAL, 254, true),
].flat();

type Side = 'home' | 'away';
type Halves = readonly [first: Scores, second: Scores];

/** Yes-or-no markets on both halves, one market for each side. */
function yesOrNo(
  names: (side: string) => LocalizedText,
  firstTip: number,
  chance: (halves: Halves, side: Side) => number,
): readonly Market[] {
  // Each side takes two codes, yes before no. From 280, home has 280 and 281 and away has 282 and
  // 283, so a call uses four codes.
  return (['home', 'away'] as const).map((side, i) => ({
    name: names(side === 'home' ? '$h' : '$a'),
    betLine: 'special',
    tips: [YES, NO].map((caption, tip) => ({ code: firstTip + 2 * i + tip, caption })),
    layout: { picksPerRow: 2 },
    margin: 0.08,
    *chances({ part }) {
      const [first, second] = [part(1), part(2)];
      // Both halves are required; if either is unavailable, the market has no rows.
      if (!first || !second) return;
      const yes = chance([first, second], side);
      yield [NO_LINE, [yes, 1 - yes]];
    },
  }));
}

/**
 * A drawn half is won by neither side, so the chances of the two sides need not add up to 1.
 */
const winsPart = ({ margin }: Scores, side: Side) =>
  side === 'home' ? chanceAbove(margin, 0) : chanceBelow(margin, 0);

/**
 * "Either half" is calculated through its opposite: with chances of 0.4 and 0.5 to win the halves,
 * it is 1 - 0.6 * 0.5 = 0.7, while winning both is 0.4 * 0.5 = 0.2. A clean sheet looks at the
 * other side's goals, which must be zero in both halves.
 */
const YES_NO_MARKETS = [
  yesOrNo(
    (side) =>
      localizedText(
        `${side} daje gol u oba poluvremena`,
        `${side} to score in both halves`,
        `${side} дава гол во двете полувремиња`,
      ),
    280,
    (halves, side) => halves.reduce((all, half) => all * (1 - chanceOf(half[side], 0)), 1),
  ),
  yesOrNo(
    (side) =>
      localizedText(
        `${side} dobija bar jedno poluvreme`,
        `${side} to win either half`,
        `${side} добива барем едно полувреме`,
        `${side} dobija bar jedno poluvrijeme`,
      ),
    284,
    (halves, side) => 1 - halves.reduce((all, half) => all * (1 - winsPart(half, side)), 1),
  ),
  yesOrNo(
    (side) =>
      localizedText(
        `${side} dobija oba poluvremena`,
        `${side} to win both halves`,
        `${side} ги добива двете полувремиња`,
      ),
    288,
    (halves, side) => halves.reduce((all, half) => all * winsPart(half, side), 1),
  ),
  yesOrNo(
    (side) => localizedText(`${side} ne prima gol`, `${side} to keep a clean sheet`, `${side} не прима гол`),
    292,
    (halves, side) =>
      halves.reduce((all, half) => all * chanceOf(half[side === 'home' ? 'away' : 'home'], 0), 1),
  ),
].flat();

/** Exact number of goals. The last tip also covers all higher numbers. */
const exactGoals = (
  name: LocalizedText,
  firstTip: number,
  most: number,
  distributionOf: (whole: Scores) => Distribution,
): Market => ({
  name,
  betLine: 'total',
  tips: Array.from({ length: most + 1 }, (_, goals): Tip => ({
    code: firstTip + goals,
    caption: goals === most ? `${goals}+` : `${goals}`,
  })),
  layout: { picksPerRow: 4 },
  margin: 0.1,
  *chances({ whole }) {
    const distribution = distributionOf(whole);
    const exact = Array.from({ length: most }, (_, goals) => chanceOf(distribution, goals));
    // For `most` = 3 the exact chances cover 0, 1 and 2, and everything above 2.5 goes to the tip
    // "3+". That makes `most` + 1 chances, as many as there are tips.
    yield [NO_LINE, [...exact, chanceAbove(distribution, most - 0.5)]];
  },
});

/** Further football markets on the score, offered only before the match. */
export const SCORE_MARKETS: readonly Market[] = [
  ...COMBINATIONS,
  ...YES_NO_MARKETS,
  exactGoals(
    localizedText('Tačan broj golova', 'Exact goals', 'Точен број голови'),
    300,
    6,
    ({ total }) => total,
  ),
  exactGoals(
    localizedText('$h tačan broj golova', '$h exact goals', '$h точен број голови'),
    310,
    3,
    ({ home }) => home,
  ),
  exactGoals(
    localizedText('$a tačan broj golova', '$a exact goals', '$a точен број голови'),
    320,
    3,
    ({ away }) => away,
  ),
];
