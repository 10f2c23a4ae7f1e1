import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TimeClock } from './time-clock';

let notifyObserver: (changes: readonly { isIntersecting: boolean }[]) => void;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-12-22T18:00:00') });
  const observer = class {
    constructor(callback: typeof notifyObserver) {
      notifyObserver = callback;
    }
    observe() {}
    disconnect() {}
  };
  vi.stubGlobal('IntersectionObserver', observer);
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it('ticks while it is visible, and shows the correct time at once when it becomes visible again', () => {
  const clock = TestBed.createComponent(TimeClock);
  const timeAfter = (time: number) => {
    vi.advanceTimersByTime(time);
    clock.detectChanges();
    return clock.nativeElement.textContent;
  };
  notifyObserver([{ isIntersecting: true }]);
  expect(timeAfter(5000)).toBe('18:00:05');
  notifyObserver([{ isIntersecting: false }]);
  expect(timeAfter(60_000)).toBe('18:00:05');
  expect(vi.getTimerCount()).toBe(0);
  notifyObserver([{ isIntersecting: true }]);
  expect(timeAfter(0)).toBe('18:01:05');
});
