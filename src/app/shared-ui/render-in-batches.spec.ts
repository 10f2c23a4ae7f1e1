import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { renderInBatches } from './render-in-batches';

const FRAME = 20;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('adds a few new rows per frame, and keeps those that are already rendered', () => {
  const letters = (text: string) => [...text];
  const rows = signal(letters('abcdefgh'));
  const drawn = TestBed.runInInjectionContext(() => renderInBatches(rows));
  const shown = (frames = 0) => {
    TestBed.tick();
    for (let frame = 0; frame < frames; frame++) {
      vi.advanceTimersByTime(FRAME);
      TestBed.tick();
    }
    return drawn().join('');
  };
  expect([shown(), shown(1), shown(1)]).toEqual(['abc', 'abcdef', 'abcdefgh']);
  rows.set(letters('abc1def23456gh'));
  expect([shown(), shown(1)]).toEqual(['abc1def23gh', 'abc1def23456gh']);
  rows.set(letters('dh'));
  expect([shown(), vi.getTimerCount()]).toEqual(['dh', 0]);
  rows.set(letters('xyzxyz'));
  expect(shown(1)).toBe('xyzxyz');
});

it('keeps a row that is replaced by a newer record with the same key', () => {
  const records = (name: string, count: number) => Array.from({ length: count }, (_, id) => ({ id, name }));
  const rows = signal(records('old', 3));
  const drawn = TestBed.runInInjectionContext(() => renderInBatches(rows, ({ id }) => id));
  TestBed.tick();
  expect(drawn()).toEqual(rows());
  rows.set(records('new', 9));
  TestBed.tick();
  expect(drawn()).toEqual(records('new', 6));
});

it('renders only one list of the page per frame', () => {
  const lists = TestBed.runInInjectionContext(() =>
    ['abcdefgh', 'ijklmnop'].map((row) => renderInBatches(() => [...row])),
  );
  const shown = () => {
    TestBed.tick();
    const rows = lists.map((drawn) => drawn().join(''));
    vi.advanceTimersByTime(FRAME);
    return rows;
  };
  expect([shown(), shown(), shown()]).toEqual([
    ['abc', 'ijk'],
    ['abcdef', 'ijk'],
    ['abcdef', 'ijklmn'],
  ]);
});
