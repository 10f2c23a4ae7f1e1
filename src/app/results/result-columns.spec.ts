/*
 * Checks which score columns a row shows for a sport, and how unknown values, zeros and card
 * counts are displayed. The table of cases goes through `visibleScores`, which chains
 * `resultColumns` and `scoreCell` as a row would and drops the hidden columns.
 */
import { describe, expect, it } from 'vitest';
import { countCell, resultColumns, scoreCell } from './result-columns';
import { type ResultMatch, hasScore } from './result-match';

type Scores = Readonly<Record<string, readonly [home: number, away: number]>>;

/** Returns one text for each visible column of a row. */
function visibleScores(sport: string, scores: Scores, isLive = false, period = 0): string[] {
  // Splits the pairs into the stats of one side: for `FOOTBALL`, side 0 has FULLTIME 2 and side 1
  // has FULLTIME 1.
  const side = (i: 0 | 1) =>
    Object.fromEntries(Object.entries(scores).map(([kind, pair]) => [kind, pair[i]]));
  const result = { homeStat: side(0), awayStat: side(1) };
  // Periods are counted from 1, so the default period 0 means that none is being played.
  return resultColumns(sport, result, isLive, (number) => number === period)
    .map(scoreCell)
    .filter(({ isShown }) => isShown)
    .map(({ home, away }) => `${home}:${away}`);
}

/**
 * Has both a final and a current score, so the cases show which one is chosen. The 0:0 penalties
 * stay hidden because their column doesn't set `showZero`.
 */
const FOOTBALL: Scores = {
  FULLTIME: [2, 1],
  CURRENT_SCORE: [1, 1],
  FIRST_HALF: [1, 0],
  FULLTIME_CORNERS: [5, 5],
  FULLTIME_PENALTY: [0, 0],
};

describe('result columns', () => {
  // An empty period shows only while it is played: 0:0 appears for T in period 2, but not for B
  // with period 0. BD has three periods, so its fourth is ignored. PL_POINTS of -2 counts as no
  // player points, and the layout of the sport applies again.
  it.each<[string, Scores, boolean, number, string[]]>([
    ['S', FOOTBALL, false, 0, ['2:1', '1:0', '5:5']],
    ['S', { ...FOOTBALL, OVERTIME: [1, 0] }, false, 0, ['1:0', '2:1', '1:0', '5:5']],
    ['S', FOOTBALL, true, 0, ['1:1', '1:0', '5:5']],
    ['S', { FULLTIME: [-1, 2] }, false, 0, ['-:2']],
    ['HB', { FULLTIME: [0, 0], FIRST_HALF: [0, 0] }, false, 0, ['0:0', '0:0']],
    [
      'T',
      { GAME_SCORE: [50, 40], FIRST_PERIOD: [6, 4], SECOND_PERIOD: [0, 0] },
      true,
      2,
      ['Ad:40', '6:4', '0:0'],
    ],
    ['T', { FULLTIME: [2, 0], FIRST_PERIOD: [6, 4], SECOND_PERIOD: [6, 1] }, false, 0, ['2:0', '6:4', '6:1']],
    ['B', { FULLTIME: [80, 79], FIRST_PERIOD: [20, 0], FOURTH_PERIOD: [0, 0] }, false, 0, ['80:79', '20:0']],
    ['BD', { FULLTIME: [2, 1], FOURTH_PERIOD: [9, 9] }, false, 0, ['2:1']],
    ['B', { PL_POINTS: [17, 0], FULLTIME: [80, 79] }, false, 0, ['17:-']],
    ['B', { PL_POINTS: [-2, 0], FULLTIME: [80, 79] }, false, 0, ['80:79']],
  ])('shows the score of %s with %o (live: %s, period: %s)', (sport, scores, isLive, period, expected) => {
    expect(visibleScores(sport, scores, isLive, period)).toEqual(expected);
  });

  it('hides a column if its away value is unknown', () => {
    expect(scoreCell({ home: -1, away: 3 })).toEqual({ home: '', away: 3, isShown: true });
    expect(scoreCell({ home: 3, away: -1 })).toEqual({ home: 3, away: '', isShown: false });
    expect(scoreCell({ home: 3, away: -1, showUnknown: true })).toEqual({
      home: 3,
      away: '-',
      isShown: true,
    });
  });

  it.each([
    [0, 'ES', true],
    [0, 'LIVE', true],
    [0, 'OFFICIAL', false],
    [1, 'OFFICIAL', true],
    [2, 'OFFICIAL', false],
    [4, 'ES', false],
    [6, 'OFFICIAL', true],
  ])('match with status %s and type %s has a score: %s', (status, resultsType, isShown) => {
    // The cast is enough because `hasScore` reads just these two fields.
    expect(hasScore({ status, resultsType } as ResultMatch)).toBe(isShown);
  });

  // -1 and -2 are truthy, so they need their own check besides the one for empty values and zero.
  it.each([0, -1, -2, null, undefined])('shows no number of cards for %s', (value) => {
    expect(countCell(value)).toBe('');
  });
});
