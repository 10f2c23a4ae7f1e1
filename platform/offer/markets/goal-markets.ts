/*
 * Defines the markets that depend on goals or exact scores, together with the functions that
 * compute their probabilities. Some add up the chances of single scores with `chancesOf`, others
 * read a distribution of goals or of the margin directly. The position of a probability has to
 * match the position of its tip, so `tips` and `chances` can only change together. A market yields
 * nothing if the probabilities it needs are missing, for example those of a half.
 */
import { localizedText } from '../../texts/localized-text.ts';
import type { MatchProbabilities } from '../odds/probabilities.ts';
import type { Scores } from '../odds/scores.ts';
import { chanceAbove, chanceBelow, chanceOf, subtracted } from '../odds/distribution.ts';
import { EVERY_LINE, halfLines } from './lines.ts';
import { type Market, NO_LINE } from './market.ts';
import { NO, YES } from './total-markets.ts';

/** Returns the probabilities of `count` outcomes. `outcome` returns the index of the outcome for a score. */
function chancesOf(
  { home, away, at }: Scores,
  count: number,
  outcome: (home: number, away: number) => number,
): number[] {
  // Goes through every score in the range of both distributions and adds its chance to the outcome
  // it belongs to. `outcome` must return a whole number from 0 to `count` - 1. The outcomes add up
  // to the chance of all scores together, so each score counts exactly once.
  const chances = new Array<number>(count).fill(0);
  for (let h = home.from; h < home.from + home.chances.length; h++) {
    for (let a = away.from; a < away.from + away.chances.length; a++) chances[outcome(h, a)]! += at(h, a);
  }
  return chances;
}

/** 0 if the first side has more, 1 if they are level, 2 if the second side has more. */
function resultIndex(one: number, other: number): number {
  // Callers use the result as an offset into their tips, which are therefore ordered 1, X, 2.
  if (one === other) return 1;
  return one > other ? 0 : 2;
}

/**
 * If one half of a combination is practically decided, only the other half is left to bet on, and that has its
 * own market.
 */
const isSettled = (chance: number) => chance < 0.03 || chance > 0.97;

/** `scores` are separated by spaces: "1:0 2:0". */
function exactScore(
  name: Market['name'],
  tip: number,
  scores: string,
  scoresOf: (probabilities: MatchProbabilities) => Scores | null,
): Market {
  // One list feeds both `picks` and `chances`, so that their special values are the same strings.
  // All scores share one tip code, and the special value tells them apart. A score outside the
  // list, such as 5:0, has no pick, so the chances don't add up to 1.
  const list = scores.split(' ');
  return {
    name,
    betLine: 'special',
    tips: [{ code: tip, caption: '{score}' }],
    picks: list.map((score) => ({ tip, specialValue: `score=${score}` })),
    hidePicksWithoutOdd: true,
    layout: { picksPerRow: 3 },
    wideLayout: { picksPerRow: 6 },
    margin: 0.14,
    *chances(probabilities) {
      const result = scoresOf(probabilities);
      // Without scores, for instance for a half that has no probabilities, the market has no odds
      // at all.
      if (!result) return;
      for (const score of list) {
        const [home, away] = score.split(':').map(Number);
        yield [`score=${score}`, [result.at(home!, away!)]];
      }
    },
  };
}

export const EXACT_SCORE = exactScore(
  localizedText('Tačan rezultat', 'Correct score', 'Точен резултат'),
  50,
  '1:0 2:0 2:1 3:0 3:1 3:2 4:0 4:1 4:2 0:0 1:1 2:2 3:3 0:1 0:2 1:2 0:3 1:3 2:3 0:4 1:4 2:4',
  ({ whole }) => whole,
);
export const EXACT_SCORE_AT_HALF = exactScore(
  localizedText(
    'Tačan rezultat na poluvremenu',
    'Half-time score',
    'Точен резултат на полувреме',
    'Tačan rezultat na poluvremenu',
  ),
  59,
  '0:0 1:0 0:1 1:1 2:0 0:2 2:1 1:2 2:2 3:0 0:3',
  ({ part }) => part(1),
);

/** Correct score in sets, legs, frames or maps. */
export function exactSets(setsToWin: number): Market {
  // The loser can have 0 to `setsToWin` - 1 sets. For 3 this gives "3:0 3:1 3:2 0:3 1:3 2:3".
  const lost = Array.from({ length: setsToWin }, (_, i) => i);
  const scores = [
    ...lost.map((sets) => `${setsToWin}:${sets}`),
    ...lost.map((sets) => `${sets}:${setsToWin}`),
  ];
  // Shares the name and the tip code 50 with `EXACT_SCORE`. A sport should have one of the two, as
  // the catalogue files tips by code and sport and a second market would replace the first one's
  // pick.
  return exactScore(EXACT_SCORE.name, 50, scores.join(' '), ({ whole }) => whole);
}

/**
 * Both ends are included. The ranges overlap, so several picks can win in the same match and their
 * chances don't add up to 1.
 */
const RANGES = [
  [1, 2],
  [1, 3],
  [1, 4],
  [2, 3],
  [2, 4],
  [2, 5],
  [3, 4],
  [3, 5],
  [3, 6],
  [4, 5],
  [4, 6],
  [5, 7],
] as const;

const goalRange = (
  name: Market['name'],
  tip: number,
  distributionOf: (whole: Scores) => Scores['total'],
): Market => ({
  name,
  betLine: 'total',
  tips: [{ code: tip, caption: '{from}-{to}' }],
  picks: RANGES.map(([from, to]) => ({ tip, specialValue: `from=${from},to=${to}` })),
  hidePicksWithoutOdd: true,
  layout: { picksPerRow: 4 },
  wideLayout: { picksPerRow: 6 },
  margin: 0.08,
  *chances({ whole }) {
    const distribution = distributionOf(whole);
    for (const [from, to] of RANGES) {
      // The half steps make both ends count: for 2-4 this is the chance of more than 1.5 minus the
      // chance of more than 4.5, which leaves 2, 3 and 4.
      const chance = chanceAbove(distribution, from - 0.5) - chanceAbove(distribution, to + 0.5);
      yield [`from=${from},to=${to}`, [chance]];
    }
  },
});

export const GOAL_RANGE = goalRange(
  localizedText('Raspon golova', 'Goal range', 'Опсег на голови'),
  51,
  ({ total }) => total,
);
export const HOME_GOAL_RANGE = goalRange(
  localizedText('$h raspon golova', '$h goal range', '$h опсег на голови'),
  52,
  ({ home }) => home,
);
export const AWAY_GOAL_RANGE = goalRange(
  localizedText('$a raspon golova', '$a goal range', '$a опсег на голови'),
  53,
  ({ away }) => away,
);

export const NEXT_GOAL: Market = {
  name: localizedText('Sledeći gol', 'Next goal', 'Следен гол', 'Sljedeći gol'),
  betLine: 'main',
  tips: [
    { code: 54, caption: '1' },
    { code: 55, caption: localizedText('Niko', 'None', 'Никој') },
    { code: 56, caption: '2' },
  ],
  special: { param: 'goal', display: '{!goal}' },
  layout: { picksPerRow: 3, specialValue: 'H', line: 'MIN' },
  margin: 0.07,
  // The number of the goal is part of the special value, so a bet on goal 2 ("goal=2", displayed
  // as "2.") stays apart from one on goal 3.
  *chances({ next }) {
    if (next) yield [`goal=${next.number}`, next.chances];
  },
};

/** Whether a goal is scored within a quarter of an hour, e.g. in minutes 1 to 15. */
export const GOAL_IN_MINUTES: Market = {
  name: localizedText('Gol u intervalu', 'Goal in minutes', 'Гол во интервал'),
  betLine: 'special',
  tips: [
    { code: 57, caption: YES },
    { code: 58, caption: NO },
  ],
  special: { param: 'from', display: '{from}-{to}' },
  layout: { picksPerRow: 2, specialValue: 'R', grouping: true },
  margin: 0.08,
  *chances({ goalBetween }) {
    // Yields up to six intervals, from 1-15 to 76-90.
    for (let from = 1; from < 90; from += 15) {
      const to = from + 14;
      const chance = goalBetween?.(from, to) ?? null;
      // Compares with `null` because a chance of 0 is a valid result and must still be yielded.
      if (chance !== null) yield [`from=${from},to=${to}`, [chance, 1 - chance]];
    }
  },
};

export const HALF_AND_FULL: Market = {
  name: localizedText('Poluvreme - kraj', 'Half-time / full-time', 'Полувреме - крај', 'Poluvrijeme - kraj'),
  betLine: 'combined',
  tips: ['1-1', '1-X', '1-2', 'X-1', 'X-X', 'X-2', '2-1', '2-X', '2-2'].map((caption, i) => ({
    code: 41 + i,
    caption,
  })),
  layout: { picksPerRow: 3 },
  margin: 0.1,
  // Combines each lead at half-time with the margin of the second half, as if the halves were
  // independent. A home lead of 1 uses the first row: the home side still wins if the second
  // half's margin is above -1, draws at exactly -1 and loses below that.
  *chances({ part }) {
    const [first, second] = [part(1), part(2)];
    if (!first || !second) return;
    const chances = new Array<number>(9).fill(0);
    for (const [i, chance] of Array.from(first.margin.chances).entries()) {
      const lead = first.margin.from + i;
      // The rows start at 0, 3 and 6, in line with the tips "1-1", "X-1" and "2-1".
      const row = 3 * resultIndex(lead, 0);
      chances[row]! += chance * chanceAbove(second.margin, -lead);
      chances[row + 1]! += chance * chanceOf(second.margin, -lead);
      chances[row + 2]! += chance * chanceBelow(second.margin, -lead);
    }
    yield [NO_LINE, chances];
  },
};

export const RESULT_AND_TOTAL: Market = {
  name: localizedText('Ishod i ukupno golova', 'Result and total', 'Исход и вкупно голови'),
  betLine: 'combined',
  tips: [
    { code: 63, caption: '1 & 0-{(total-0.5)}' },
    { code: 64, caption: 'X & 0-{(total-0.5)}' },
    { code: 65, caption: '2 & 0-{(total-0.5)}' },
    { code: 66, caption: '1 & {(total+0.5)}+' },
    { code: 67, caption: 'X & {(total+0.5)}+' },
    { code: 68, caption: '2 & {(total+0.5)}+' },
  ],
  special: { param: 'total', display: '{total}' },
  layout: { picksPerRow: 3, grouping: true },
  margin: 0.1,
  *chances({ whole }, depth) {
    // Settling needs every line, including those whose total is certain by then. On offer there
    // are at most two lines on each side of the balanced one, and the nearly decided ones are left
    // out.
    const isSettling = depth === EVERY_LINE;
    // Lines start at 1.5 because below 0.5 goals there is just 0:0, and a win for either side
    // would be impossible.
    for (const line of halfLines(whole.total, isSettling ? depth : Math.min(depth, 2), 1.5)) {
      if (!isSettling && isSettled(chanceAbove(whole.total, line))) continue;
      // The tips above the line come three places later. At 2.5, a 2:1 gets 0 + 3, "1 & 3+", while
      // a 1:1 gets 1, "X & 0-2".
      yield [`total=${line}`, chancesOf(whole, 6, (h, a) => resultIndex(h, a) + (h + a > line ? 3 : 0))];
    }
  },
};

export const RESULT_AND_BOTH_SCORE: Market = {
  name: localizedText('Ishod i oba tima daju gol', 'Result and both score', 'Исход и двата тима даваат гол'),
  betLine: 'combined',
  tips: [
    { code: 69, caption: '1 & GG' },
    { code: 70, caption: 'X & GG' },
    { code: 71, caption: '2 & GG' },
    { code: 72, caption: '1 & NG' },
    { code: 73, caption: 'X & NG' },
    { code: 74, caption: '2 & NG' },
  ],
  layout: { picksPerRow: 3 },
  margin: 0.1,
  *chances({ whole }, depth) {
    // A score of 2:1 gets index 0, "1 & GG"; 2:0 gets 0 + 3, "1 & NG".
    const chances = chancesOf(whole, 6, (h, a) => resultIndex(h, a) + (h > 0 && a > 0 ? 0 : 3));
    // The first three chances together are the chance that both sides score. If that is nearly
    // certain or impossible, the market is closed, but settling still gets its result.
    if (depth === EVERY_LINE || !isSettled(chances[0]! + chances[1]! + chances[2]!)) yield [NO_LINE, chances];
  },
};

export const WIN_TO_NIL: Market = {
  name: localizedText(
    'Pobeda bez primljenog gola',
    'Win to nil',
    'Победа без примен гол',
    'Pobjeda bez primljenog gola',
  ),
  betLine: 'special',
  tips: [
    { code: 81, caption: '$h' },
    { code: 82, caption: '$a' },
  ],
  layout: { picksPerRow: 2 },
  margin: 0.08,
  *chances({ whole }) {
    // The chances that the home side and the away side don't score. Winning to nil takes the
    // opponent's value and at least one goal of one's own: with 0.3 and 0.4, home gets 0.4 * 0.7 =
    // 0.28 and away 0.3 * 0.6 = 0.18.
    const none = [chanceOf(whole.home, 0), chanceOf(whole.away, 0)] as const;
    yield [NO_LINE, [none[1] * (1 - none[0]), none[0] * (1 - none[1])]];
  },
};

export const HALF_WITH_MORE_GOALS: Market = {
  name: localizedText('Više golova pada u', 'Half with more goals', 'Повеќе голови паѓаат во'),
  betLine: 'parts',
  tips: [
    { code: 97, caption: localizedText('1. poluvreme', '1st half', '1. полувреме', '1. poluvrijeme') },
    { code: 98, caption: localizedText('Jednako', 'Equal', 'Еднакво') },
    { code: 99, caption: localizedText('2. poluvreme', '2nd half', '2. полувреме', '2. poluvrijeme') },
  ],
  layout: { picksPerRow: 3 },
  margin: 0.07,
  *chances({ part }) {
    const [first, second] = [part(1)?.total, part(2)?.total];
    if (!first || !second) return;
    // Distribution of the first half's goals minus the second half's, so above 0 means more goals
    // in the first.
    const lead = subtracted(first, second);
    yield [NO_LINE, [chanceAbove(lead, 0), chanceOf(lead, 0), chanceBelow(lead, 0)]];
  },
};

/** Rare events with their probability per match. */
const EVENTS = { 'Hat-trick': 0.035, 'Penalty shot': 0.24, 'Own goal': 0.075, VAR: 0.31 };

export const EVENT_IN_MATCH: Market = {
  name: localizedText('Dogodiće se na meču', 'Will happen in the match', 'Ќе се случи на мечот'),
  betLine: 'special',
  tips: [{ code: 130, caption: '{$event}' }],
  special: { param: 'event', display: '{$event}' },
  layout: { picksPerRow: 1, grouping: true },
  margin: 0.12,
  // The chances are the same for every match. The event's name becomes part of the special value
  // and is parsed by `specifiersOf`, so it must not contain a comma or an equals sign.
  *chances() {
    for (const [event, chance] of Object.entries(EVENTS)) yield [`event=${event}`, [chance]];
  },
};
