/*
 * Changes the inputs of a score and moves a fake clock to check that each side is highlighted on
 * its own.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ResultScore } from './result-score';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('highlights a value for two seconds after it has replaced another', () => {
  const score = TestBed.createComponent(ResultScore);
  const marks = (home: number | null, away: number) => {
    score.componentRef.setInput('homeValue', home);
    score.componentRef.setInput('awayValue', away);
    score.detectChanges();
    return [...score.nativeElement.children].map(({ classList }: Element) => classList.contains('on'));
  };
  // Going from null to 2 is a first value and not a change, but 2 to 3 is.
  expect([marks(null, 1), marks(2, 1), marks(3, 1)]).toEqual([
    [false, false],
    [false, false],
    [true, false],
  ]);
  vi.advanceTimersByTime(1500);
  // Home was marked at 0 ms and away at 1500 ms, so they end at 2000 and 3500 ms.
  expect(marks(3, 2)).toEqual([true, true]);
  vi.advanceTimersByTime(500);
  expect(marks(3, 2)).toEqual([false, true]);
  vi.advanceTimersByTime(1500);
  expect(marks(3, 2)).toEqual([false, false]);
});
