import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { nearestFirst } from './nearest-first';

const FRAME = 20;
const ROWS = 12;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('updates visible rows at once, and then the others by their distance', () => {
  const height = window.innerHeight / 2;
  let top = 4 * height;
  const rows = Array.from({ length: ROWS }, (_, index) => ({
    getBoundingClientRect: () => new DOMRect(0, index * height - top + 1, 100, height - 2),
  })) as Element[];
  const market = signal('a');
  const of = TestBed.runInInjectionContext(() => nearestFirst(market, () => rows));
  const shown = (frames = 0) => {
    TestBed.tick();
    for (let frame = 0; frame < frames; frame++) {
      vi.advanceTimersByTime(FRAME);
      TestBed.tick();
    }
    return rows.map((_, index) => of(index)).join('');
  };
  expect(shown()).toBe('aaaaaaaaaaaa');
  market.set('b');
  expect([shown(), shown(1)]).toEqual(['aaaabbaaaaaa', 'aabbbbbaaaaa']);
  top = 10 * height;
  market.set('c');
  expect([shown(), shown(1)]).toEqual(['aabbbbbaaacc', 'aabbbbbccccc']);
  rows.length = 7;
  expect([shown(3), vi.getTimerCount()]).toEqual(['ccccccc', 0]);
});
