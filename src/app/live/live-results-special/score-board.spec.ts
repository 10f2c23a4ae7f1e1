import { expect, test } from 'vitest';
import type { LiveResult } from '../../offer-data/live/live-records';
import { scoreBoard } from './score-board';

type Result = Partial<LiveResult>;

const formatBoard = (sport: string, result: Result) =>
  scoreBoard(sport, { matchCode: 1, lastChangeTime: 1, ...result })
    .columns.map(({ title, icon, name, home, away, isActive }) => {
      const head = title ?? icon?.split('--')[1] ?? name?.split('.')[1];
      return `${head}${isActive ? '*' : ''} ${home ?? '_'}:${away ?? '_'}`;
    })
    .join(' ');

test.each<[what: string, sport: string, result: Result, board: string]>([
  [
    'football with its cards, corners and penalties',
    'S',
    {
      homeStat: { CURRENT_SCORE: 2, FIRST_HALF: 1, FULLTIME_YC: 3, FULLTIME_CORNERS: 7 },
      awayStat: { CURRENT_SCORE: 0, FIRST_HALF: 0, FULLTIME_RC: 1 },
    },
    'R* 2:0 HT 1:0 yellow-card 3:_ red-card _:1 corner 7:_ penalty _:_',
  ],
  [
    'the current quarter, and no value for an unknown score',
    'B',
    { phase: 'SECOND_QUARTER', homeStat: { CURRENT_SCORE: 40, FIRST_PERIOD: 22, SECOND_PERIOD: -1 } },
    'R* 40:_ 1 22:_ 2* _:_ 3 _:_ 4 _:_',
  ],
  ['a pause as part of the period before it', 'H', { phase: 'FIRST_PAUSE' }, 'R* _:_ 1* _:_ 2 _:_ 3 _:_'],
  [
    'an advantage in tennis',
    'T',
    {
      phase: 'FIRST_SET',
      homeStat: { GAME_SCORE: 50, FIRST_PERIOD: 0 },
      awayStat: { GAME_SCORE: 40, FIRST_PERIOD: 5 },
    },
    'R* Ad:40 1* 0:5 2 _:_ 3 _:_ 4 _:_ 5 _:_',
  ],
  [
    'the won sets if no game is running',
    'V',
    { homeStat: { GAME_SCORE: null, CURRENT_SCORE: 1 }, awayStat: { CURRENT_SCORE: 2 } },
    'R* 1:2 1 _:_ 2 _:_ 3 _:_ 4 _:_ 5 _:_',
  ],
  ['maps, none of them marked', 'E', { phase: 'FIRST_MAP', homeStat: { CURRENT_SCORE: 1 } }, ' 1:_'],
  [
    'halves for other sports',
    'HB',
    { homeStat: { CURRENT_SCORE: 9, FIRST_HALF: 4 }, awayStat: { CURRENT_SCORE: 8, FIRST_HALF: null } },
    'R* 9:8 HT 4:_',
  ],
  [
    'no halves if the platform sends null for both',
    'D',
    { homeStat: { CURRENT_SCORE: 3, FIRST_HALF: null }, awayStat: { CURRENT_SCORE: 1, FIRST_HALF: null } },
    'R* 3:1',
  ],
  ['no halves in street basketball', 'B3', { homeStat: { CURRENT_SCORE: 3, FIRST_HALF: 1 } }, 'R* 3:_'],
])('shows %s', (_, sport, result, board) => {
  expect(formatBoard(sport, result)).toBe(board);
});

test('returns who serves only for sports with sets', () => {
  const result: LiveResult = { matchCode: 1, lastChangeTime: 1, servingPlayer: 'AWAY' };
  expect(scoreBoard('TT', result).serving).toBe('AWAY');
  expect(scoreBoard('B', result).serving).toBeUndefined();
});
