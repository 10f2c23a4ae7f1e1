import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fillCaption } from '../offer/markets/caption.ts';
import type { Market } from '../offer/markets/market.ts';
import { SPORT_MARKETS, prematchMarkets } from '../offer/markets/sport-markets.ts';
import { DEFAULT_DEPTH } from '../offer/odds/market-odds.ts';
import { probabilitiesOf } from '../offer/odds/match-probabilities.ts';
import { Offer } from '../offer/offer.ts';
import { END, FIRST_BOARD, type Score } from '../offer/play/board.ts';
import { courseOf } from '../offer/play/course.ts';
import { SPORT_RULES } from '../offer/play/sport-rules.ts';
import { resultOf } from './results.ts';
import { RESULTS } from './ticket.ts';

const DAY = 86_400_000;
const NOON = Date.UTC(2026, 2, 14, 12);
const offer = new Offer(() => NOON);
const football = offer.between(NOON, NOON + DAY).find(({ sport }) => sport === 'S')!;

const tipOn = (market: Market, tipIndex: number, specialValue: string) => ({
  market,
  tipIndex,
  specialValue,
  isLive: false,
  betPickGroupId: null,
  odd: 2,
  result: RESULTS.UNDECIDED,
});

/** Returns the boards of a football match with these goals, each with its minute and the new score. */
function matchWith(goals: readonly (readonly [minute: number, score: Score])[]) {
  const board = (minute: number, [home, away]: Score, phase: string) => {
    const half = goals.findLast(([at]) => at <= 45)?.[1] ?? ([0, 0] as const);
    const isSecond = minute > 45;
    return {
      ...FIRST_BOARD,
      at: minute * 60_000 - 1 + (isSecond ? 15 * 60_000 : 0),
      phase,
      phaseAt: isSecond ? 60 * 60_000 : 0,
      part: Number(isSecond),
      parts: isSecond ? [half, [home - half[0], away - half[1]] as const] : [[home, away] as const],
      counts: { CORNERS: [6, 4], YC: [1, 2], RC: [0, 0], PENALTY: [0, 0] } as const,
    };
  };
  return [
    FIRST_BOARD,
    board(0, [0, 0], 'FIRST_HALF'),
    ...goals.map(([minute, score]) => board(minute, score, minute > 45 ? 'SECOND_HALF' : 'FIRST_HALF')),
    board(90, goals.at(-1)?.[1] ?? [0, 0], END),
  ];
}

test('settles a tip by the result of the match', () => {
  const course = matchWith([
    [10, [1, 0]],
    [30, [1, 1]],
    [80, [2, 1]],
  ]);
  const cases: readonly (readonly [tip: number, line: string, isWon: boolean])[] = [
    [1, 'NULL', true],
    [6, 'NULL', false],
    [8, 'total=2.5', true],
    [7, 'total=2.5', false],
    [8, 'total=9.5', false],
    [9, 'hcp=-1.5', false],
    [10, 'hcp=-1.5', true],
    [17, 'NULL', true],
    [22, 'part=1', true],
    [21, 'part=2', true],
    [44, 'NULL', true],
    [50, 'score=2:1', true],
    [56, 'goal=2', true],
    [54, 'goal=3', true],
    [55, 'goal=4', true],
    [57, 'from=16,to=30', true],
    [57, 'from=31,to=45', false],
    [66, 'total=2.5', true],
    [69, 'NULL', true],
    [88, '9.5', true],
    [93, '3.5', false],
  ];
  for (const [code, line, isWon] of cases) {
    const market = SPORT_MARKETS['S']!.all.find(
      ({ viewOf, tips }) => !viewOf && tips.some((tip) => tip.code === code),
    )!;
    const tipIndex = market.tips.findIndex((tip) => tip.code === code);
    const result = resultOf(football, course, FIRST_BOARD, tipOn(market, tipIndex, line));
    assert.equal(result, isWon ? RESULTS.WON : RESULTS.LOST, `${code} at ${line}`);
  }
});

test('settles the rest of a match from the time of the bet, and cancels tips on parts that were not played', () => {
  const course = matchWith([
    [10, [1, 0]],
    [30, [1, 1]],
  ]);
  const [rest, half] = [95, 22].map((code) =>
    SPORT_MARKETS['S']!.all.find(({ tips }) => tips.some((tip) => tip.code === code))!,
  );
  const after = (board: number) => resultOf(football, course, course[board]!, tipOn(rest!, 2, 'NULL'));
  assert.deepEqual([after(1), after(2), after(3)], [RESULTS.LOST, RESULTS.WON, RESULTS.LOST]);
  const abandoned = [...course.slice(0, 3), { ...course[2]!, phase: END }];
  assert.equal(resultOf(football, abandoned, FIRST_BOARD, tipOn(half!, 1, 'part=2')), RESULTS.CANCELLED);
});

test('lets tips win as often as their probability says, in all sports', () => {
  let [played, back] = [0, 0];
  const seen = new Map<string, number>();
  for (const match of offer.between(NOON, NOON + DAY)) {
    const count = seen.get(match.sport) ?? 0;
    if (count === 3 || SPORT_RULES[match.sport]!.kind === 'race') continue;
    seen.set(match.sport, count + 1);
    const course = courseOf(match);
    const probabilities = probabilitiesOf(match, match.kickOff);
    for (const market of prematchMarkets(SPORT_MARKETS[match.sport]!)) {
      for (const [line, chances] of market.chances(probabilities, DEFAULT_DEPTH)) {
        const hasWon = chances.map(
          (_, tipIndex) =>
            resultOf(match, course, FIRST_BOARD, tipOn(market, tipIndex, line)) === RESULTS.WON,
        );
        // Exactly one tip wins if they exclude each other, or two for a double chance.
        const expected = chances.reduce((all, chance) => all + chance, 0);
        if (chances.length > 1 && Math.abs(expected - Math.round(expected)) < 1e-4) {
          const name = `${match.sport} ${market.name.en} ${line}`;
          assert.equal(hasWon.filter(Boolean).length, Math.round(expected), name);
        }
        chances.forEach((chance, tipIndex) => {
          if (chance < 0.1) return;
          played++;
          if (hasWon[tipIndex]) back += 1 / chance;
        });
      }
    }
  }
  assert.ok(seen.size > 20, `${seen.size} sports`);
  assert.ok(Math.abs(back / played - 1) < 0.15, `${back / played}`);
});

test('writes out the names of markets and tips', () => {
  const names = { home: 'Zmaj', away: 'Soko', league: 'Prva liga' };
  const cases: readonly (readonly [template: string, line: string, text: string])[] = [
    ['$h {+hcp}', 'hcp=1.5', 'Zmaj +1.5'],
    ['{-hcp}', 'hcp=1.5', '-1.5'],
    ['{hcp:}', 'hcp=-1', '0:1'],
    ['0-{(total-0.5)}', 'total=2.5', '0-2'],
    ['{!part} $a', 'part=2,total=0.5', '2. Soko'],
    ['Corners %s', '9.5', 'Corners 9.5'],
    ['{%player}', 'player=Ana $h', 'Ana $h'],
  ];
  for (const [template, line, text] of cases) assert.equal(fillCaption(template, line, names), text);
});
