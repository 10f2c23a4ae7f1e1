/*
 * Tests the text tokens by reading and writing them again, including damaged ones.
 */
import { describe, expect, it } from 'vitest';
import { readColumns, readIds, readTyped, writeColumns, writeIds, writeTyped } from './favorite-tokens';

describe('Favourite tokens', () => {
  // Text before the first '#', empty ids and days without ids are dropped.
  it.each([
    ['#2026-12-19;123;456#2026-12-20;789', '#2026-12-19;123;456#2026-12-20;789'],
    ['', ''],
    ['lost#2026-12-19;;123;#2026-12-20#', '#2026-12-19;123'],
  ])('reads the ids of "%s" as "%s"', (stored, token) => {
    expect(writeIds(readIds(stored))).toBe(token);
  });

  // Reading '#S' back would drop the key.
  it('writes a key without ids', () => {
    expect(writeIds(new Map([['S', new Set()]]))).toBe('#S');
  });

  // Unlike ids, columns may start without '#', and a sport without columns is kept.
  it.each([
    ['#S;12,T,1;13,F,2', '#S;12,T,1;13,F,2'],
    ['S;12,T,1#B', '#S;12,T,1#B'],
  ])('reads the columns of "%s" as "%s"', (stored, token) => {
    expect(writeColumns(readColumns(stored))).toBe(token);
  });

  it('reads the order of a column as a number', () => {
    expect(readColumns('#S;12,T,10').get('S')?.get('12')).toEqual({ order: 10, favorite: true });
  });

  // The missing league group stays the text 'null'.
  it.each([
    [
      '#2026-12-19:PM{123,1766170800000,S,45,678}{124,1766170800000,S,45,678}:L{130,1766174400000,S,null,700}',
    ],
    [''],
  ])('reads and writes "%s"', (token) => {
    expect(writeTyped(readTyped(token))).toBe(token);
  });
});
