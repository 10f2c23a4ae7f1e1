import { expect, it } from 'vitest';
import { liveScore, storedResult, scoreTypeResult } from './match-score';

const at = (phase: string, sport = 'S', status = 1) => ({
  code: 1,
  sport,
  status,
  results: '2:1 (1:0)',
  matchResults: { status: 'LIVE', phase, currentScore: { h: 2, a: 1 }, halfTime: { h: 1, a: 0 } },
});

it.each([
  [at('FIRST_HALF'), '2:1'],
  [at('SECOND_HALF'), '2:1 (1:0)'],
  [at('PENALTIES'), ''],
  [at('FIRST_SET', 'T'), '2:1'],
  [at('SECOND_HALF', 'S', 0), '2:1 (1:0)'],
  [at('END', 'S', 2), '2:1 (1:0)'],
  [{ code: 1, status: 0, matchResults: { status: 'NOT_STARTED' } }, ''],
  [{ code: 1, status: 4, matchResults: { status: 'POSTPONED' } }, 'match_status.POSTPONED'],
  [{ code: 1, status: 1, matchResults: { status: 'LIVE' } }, ''],
])('returns the result that is stored on the ticket: %j', (match, text) =>
  expect(storedResult(match)).toBe(text),
);

it.each([
  ['T', 'SECOND_SET', '1:0 (4:3)'],
  ['S', 'PAUSE', '1:0'],
  ['S', 'EXTRATIME', '1:0 (0:0)'],
  ['B', 'FIRST_QUARTER', '1:0'],
])('returns the live score of sport %s in phase %s', (sport, phase, text) => {
  const homeStat = { CURRENT_SCORE: 1, CURRENT_PERIOD_SCORE: 4, FIRST_HALF: 0 };
  const awayStat = { CURRENT_SCORE: 0, CURRENT_PERIOD_SCORE: 3, FIRST_HALF: 0 };
  expect(liveScore(sport, { matchCode: 1, lastChangeTime: 0, phase, homeStat, awayStat })).toBe(text);
});

it('returns the last result whose type is exactly that of the tip', () => {
  const scoreList = [
    { scoreType: 'PLP', ih: '10' },
    { scoreType: 'PLP', ih: '12' },
  ];
  const match = { code: 1, matchResults: { rResult: { scoreList } } };
  const result = (scoreTypes: string) => scoreTypeResult(match, { scoreTypes }, ['PLP', 'PLR']);
  expect(['PLP', 'PLR', 'PLP,PLR', 'X'].map(result)).toEqual(['12', '', '', '']);
});
