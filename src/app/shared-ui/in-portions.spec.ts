import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { inPortions } from './in-portions';

const FRAME = 20;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('draws a few new rows in each frame, and keeps those that stand', () => {
  const letters = (text: string) => [...text];
  const rows = signal(letters('abcdefgh'));
  const drawn = TestBed.runInInjectionContext(() => inPortions(rows));
  const shown = (frames = 0) => {
    TestBed.tick();
    for (let frame = 0; frame < frames; frame++) {
      vi.advanceTimersByTime(FRAME);
      TestBed.tick();
    }
    return drawn().join('');
  };
  expect([shown(), shown(1)]).toEqual(['abcde', 'abcdefgh']);
  rows.set(letters('abc1def23456gh'));
  expect([shown(), shown(1)]).toEqual(['abc1def2345', 'abc1def23456gh']);
  rows.set(letters('dh'));
  expect([shown(), vi.getTimerCount()]).toEqual(['dh', 0]);
});
