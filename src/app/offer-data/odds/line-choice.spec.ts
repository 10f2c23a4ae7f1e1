import { describe, expect, it } from 'vitest';
import type { BetPickGroup, LineAlgorithm } from '../catalogue/bet-pick-catalogue';
import type { BetMap } from '../prematch/es-match';
import { lineToShow } from './line-choice';

const group = (algType: LineAlgorithm | undefined, ...tipTypes: number[]): BetPickGroup => ({
  id: 1,
  name: '',
  sport: 'S',
  tipTypes,
  algType,
});

/** Odds by tip type and line; a closed one is written below 0. */
const odds = (table: Record<string, Record<string, number>>): BetMap =>
  Object.fromEntries(
    Object.entries(table).map(([tipType, lines]) => [
      tipType,
      Object.fromEntries(
        Object.entries(lines).map(([line, odd]) => [
          line,
          { s: odd < 0 ? 'S' : 'U', ov: Math.abs(odd), bpc: 0, bc: 0 },
        ]),
      ),
    ]),
  );

describe('The line that a row shows', () => {
  it.each<[string, Record<string, Record<string, number>>, string | null]>([
    ['the lowest', { 1: { 'total=10.5': 2, 'total=3.5': 2, 'total=2.5': 2 } }, 'total=2.5'],
    ['the lowest open one', { 1: { 'total=3.5': 2, 'total=1.5': -2, 'total=2.5': 2 } }, 'total=2.5'],
    ['one that is open for another outcome', { 1: { 'hcp=1': -2, 'hcp=2': 2 }, 2: { 'hcp=1': 2 } }, 'hcp=1'],
    ['none that is all closed', { 1: { 'hcp=1': -2 }, 2: { 'hcp=1': -2 } }, null],
    ['none without odds', {}, null],
  ])('under "MIN" is %s', (_, table, line) => {
    expect(lineToShow(odds(table), group('MIN', 1, 2))).toBe(line);
  });

  it.each<[string, number[], Record<string, Record<string, number>>, string | null]>([
    [
      'the nearest odds',
      [1, 2],
      { 1: { 'hcp=-1': 1.5, 'hcp=0': 1.9 }, 2: { 'hcp=-1': 2.6, 'hcp=0': 1.95 } },
      'hcp=0',
    ],
    ['the earlier of two equals', [1, 2], { 1: { b: 1.5, a: 2 }, 2: { b: 2, a: 1.5 } }, 'b'],
    ['half open lines, never closed ones', [1, 2], { 1: { a: -2, b: -2 }, 2: { a: -2, b: 5 } }, 'b'],
    ['the only line of the only outcome, even closed', [1, 2], { 1: { 'total=2.5': -2 } }, 'total=2.5'],
    ['no line of an outcome without its counterpart', [1, 2], { 2: { a: 2, b: 2 } }, null],
    ['the lowest odd of a single outcome', [1], { 1: { a: 3, b: 2, c: -1 } }, 'b'],
    ['nothing without outcomes', [], { 1: { a: 3 } }, null],
  ])('else is balanced: %s', (_, tipTypes, table, line) => {
    expect(lineToShow(odds(table), group(undefined, ...tipTypes))).toBe(line);
  });
});
