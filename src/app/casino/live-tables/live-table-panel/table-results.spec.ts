import { expect, it } from 'vitest';
import type { DgaTableDescription } from '../dga-service';
import { tableResults } from './table-results';

const many = (count: number, more: object = {}) =>
  Array.from({ length: count }, (_, i) => ({ result: i + 1, ...more }));

it.each<[string, Partial<DgaTableDescription>, string[]]>([
  ['BLACKJACK', { resultSeat1: '21', resultSeat3: 'BJ', last20Results: many(3) }, ['21', 'BJ']],
  [
    'BACCARAT',
    { gameResult: [{ player: 1, banker: 9 }, { player: 9, banker: 1 }, {}] },
    ['baccarat.result_BANKER_WIN', 'baccarat.result_PLAYER_WIN', 'baccarat.result_TIE'],
  ],
  [
    'ROULETTE',
    { last20Results: many(20, { color: 'red' }).slice(0, 2) },
    ['1 roulete-color-red', '2 roulete-color-red'],
  ],
  ['ROULETTE', { last20Results: [{ result: 5, color: 'url(x)' }] }, ['5']],
  ['MEGAWHEEL', { last20Results: many(20) }, ['1', '2', '3', '4', '5', '6', '7']],
  ['DRAGONTIGER', { gameResult: [{ winner: 'TIGER', gameResult: 9 }], last20Results: many(1) }, ['TIGER 9']],
  ['DRAGONTIGER', { gameResult: [{ winner: 'TIGER', gameResult: 9 }] }, []],
  ['SWEETBONANZA', { gameResult: [{ result: 5, winner: 'FIVE' }, { result: 1 }] }, ['5 swb-FIVE', '1']],
  ['BOOMORBUST', { gameResult: null }, []],
  [
    'ANDARBAHAR',
    { gameResult: many(9, { jokerScore: 'K', winner: 'ANDAR' }).slice(0, 1) },
    ['K 1 andar-bahar-ANDAR'],
  ],
  ['SicBO', { gameResult: many(3), last20Results: many(3) }, []],
])('shows the last results of %s: %j', (tableType, table, expected) => {
  const marks = tableResults({ tableId: 't', tableType, ...table });
  expect(marks.map(({ text, key, mark }) => [key ?? text, mark].filter(Boolean).join(' '))).toEqual(expected);
});
