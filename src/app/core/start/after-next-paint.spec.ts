import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { afterNextPaint } from './after-next-paint';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it.each([
  ['a frame', 16],
  ['half a second without a frame', 800],
])('calls back only once, after %s', (_, frame) => {
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((draw) => window.setTimeout(draw, frame));
  vi.spyOn(window, 'cancelAnimationFrame').mockImplementation((request) => clearTimeout(request));
  const calls = vi.fn();
  afterNextPaint(calls);
  afterNextPaint(calls)();
  vi.advanceTimersByTime(2000);
  expect(calls).toHaveBeenCalledOnce();
});
