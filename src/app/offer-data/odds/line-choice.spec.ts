/*
 * Runs `lineToShow` on small tables of odds, once for "MIN" groups and once for groups without an
 * algorithm. A row holds the name of the case, its input and the expected line. The `odds` helper
 * expands the short tables to a `BetMap`, where the sign of a number becomes the open or closed
 * status and its absolute value the odd.
 */
import { describe, expect, it } from 'vitest';
import type { BetPickGroup, LineAlgorithm } from '../catalogue/bet-pick-catalogue';
import type { BetMap } from '../prematch/es-match';
import { lineToShow } from './line-choice';

/**
 * The algorithm must be passed even if it is undefined, because all further arguments become tip
 * types.
 */
const group = (algType: LineAlgorithm | undefined, ...tipTypes: number[]): BetPickGroup => ({
  id: 1,
  name: '',
  sport: 'S',
  tipTypes,
  algType,
});

/** Creates odds by tip type and line. A negative number stands for a closed odd. */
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

describe('lineToShow', () => {
  // Lines are compared as numbers: as text, "total=10.5" would sort before "total=2.5". In the
  // case with one open outcome, "hcp=1" is closed for tip type 1 but open for 2, which is enough
  // for it to beat "hcp=2".
  it.each<[string, Record<string, Record<string, number>>, string | null]>([
    ['the lowest line', { 1: { 'total=10.5': 2, 'total=3.5': 2, 'total=2.5': 2 } }, 'total=2.5'],
    ['the lowest open line', { 1: { 'total=3.5': 2, 'total=1.5': -2, 'total=2.5': 2 } }, 'total=2.5'],
    [
      'a line that is open for only one outcome',
      { 1: { 'hcp=1': -2, 'hcp=2': 2 }, 2: { 'hcp=1': 2 } },
      'hcp=1',
    ],
    ['no line if all outcomes are closed', { 1: { 'hcp=1': -2 }, 2: { 'hcp=1': -2 } }, null],
    ['no line without odds', {}, null],
  ])('with "MIN" returns %s', (_, table, line) => {
    expect(lineToShow(odds(table), group('MIN', 1, 2))).toBe(line);
  });

  // The line with the smallest difference wins: "hcp=-1" has |1.5 - 2.6| = 1.1 and "hcp=0" has
  // |1.9 - 1.95| = 0.05. With equal differences, as 0.5 for both `b` and `a`, the line that comes
  // first in the table stays, since only a smaller difference replaces it. If one of two outcomes
  // has no odds at all, nothing can be compared, so a line is returned only if it is the sole one.
  it.each<[string, number[], Record<string, Record<string, number>>, string | null]>([
    [
      'the line with the closest odds',
      [1, 2],
      { 1: { 'hcp=-1': 1.5, 'hcp=0': 1.9 }, 2: { 'hcp=-1': 2.6, 'hcp=0': 1.95 } },
      'hcp=0',
    ],
    ['the first of two equally balanced lines', [1, 2], { 1: { b: 1.5, a: 2 }, 2: { b: 2, a: 1.5 } }, 'b'],
    ['a half-open line, but never a closed one', [1, 2], { 1: { a: -2, b: -2 }, 2: { a: -2, b: 5 } }, 'b'],
    [
      'the only line of the only outcome, even if it is closed',
      [1, 2],
      { 1: { 'total=2.5': -2 } },
      'total=2.5',
    ],
    ['no line if only one of two outcomes has odds, at several lines', [1, 2], { 2: { a: 2, b: 2 } }, null],
    ['the line with the lowest odd for a single outcome', [1], { 1: { a: 3, b: 2, c: -1 } }, 'b'],
    ['no line without outcomes', [], { 1: { a: 3 } }, null],
  ])('without "MIN" returns %s', (_, tipTypes, table, line) => {
    // An empty list of tip types ends in null before the table is read.
    expect(lineToShow(odds(table), group(undefined, ...tipTypes))).toBe(line);
  });
});
