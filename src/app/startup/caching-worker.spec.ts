import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { registerCachingWorker } from './caching-worker';

const register = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  register.mockReset();
  vi.stubGlobal('navigator', { serviceWorker: { addEventListener: vi.fn(), register } });
});
afterEach(() => vi.useRealTimers());

it.each([
  ['when the urgent downloads have finished', Promise.resolve(), 0],
  ['after 30 seconds if they never finish', new Promise<void>(() => undefined), 30_000],
])('registers the worker %s', async (_, downloads, delay) => {
  void registerCachingWorker(downloads);
  if (delay) await vi.advanceTimersByTimeAsync(delay - 1);
  expect(register).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(register).toHaveBeenCalledExactlyOnceWith('ngsw-worker.js');
});
