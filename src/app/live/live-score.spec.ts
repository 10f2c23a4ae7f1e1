import { describe, expect, it } from 'vitest';
import { scoreColumns } from './live-score';
import { getPeriodNumberByPhase } from './period-number';

function columns(sport: string, phase: string): string {
  const result = { matchCode: 1, lastChangeTime: 1, phase };
  return scoreColumns(sport, result)
    .map(({ key, isActive, isLastPeriod }) => key + (isActive ? '*' : '') + (isLastPeriod ? '<' : ''))
    .join(' ');
}

describe('scoreColumns', () => {
  it.each([
    ['S', 'FIRST_HALF', 'CURRENT_SCORE* FIRST_HALF'],
    ['S', 'SECOND_HALF', 'CURRENT_SCORE* FIRST_HALF'],
    ['H', 'SECOND_PERIOD', 'CURRENT_SCORE*'],
    ['V', 'SECOND_SET', 'CURRENT_SCORE* CURRENT_PERIOD_SCORE GAME_SCORE'],
    ['B', 'THIRD_QUARTER', 'CURRENT_SCORE* FIRST_PERIOD SECOND_PERIOD THIRD_PERIOD<'],
    ['FB', 'SECOND_PERIOD', 'CURRENT_SCORE* FIRST_PERIOD SECOND_PERIOD*<'],
    ['BB', 'FIFTH_INNING', 'CURRENT_SCORE* FIFTH_PERIOD<'],
    ['BB', 'EXTRA_INNING', 'CURRENT_SCORE*'],
    ['B', 'EXTRATIME', 'CURRENT_SCORE*'],
  ])('returns the columns for %s in %s', (sport, phase, expected) => {
    expect(columns(sport, phase)).toBe(expected);
  });

  it('shows the advantage in tennis as "Ad"', () => {
    const game = scoreColumns('T', {
      matchCode: 1,
      lastChangeTime: 1,
      homeStat: { GAME_SCORE: 50 },
      awayStat: { GAME_SCORE: 40 },
    }).at(-1);
    expect(game).toMatchObject({ home: 'Ad', away: 40 });
  });

  it('returns no columns without a result', () => expect(scoreColumns('S', undefined)).toEqual([]));
});

describe('getPeriodNumberByPhase', () => {
  it.each([
    ['PAUSE', 2],
    ['Q3_Q4_PAUSE', 3],
    ['FORTH_QUARTER', 4],
    ['FOURTH_QUARTER', 4],
    ['SEVENTH_MAP', 7],
    ['SIXTH_SET', -1],
    ['NOT_STARTED', -1],
    ['EXTRATIME', -1],
    [undefined, -1],
  ])('%s is in period %s', (phase, number) => expect(getPeriodNumberByPhase(phase)).toBe(number));
});
