/*
 * Runs a failing task through the tab lock with `navigator.locks` absent, granting or refusing.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { runWithTabLock } from './tab-lock';

afterEach(() => void vi.unstubAllGlobals());

type Request = (name: string, options: object, task: () => Promise<void>) => Promise<void>;
const granted: Request = (_name, _options, task) => task();
const refused: Request = async () => Promise.reject(new DOMException('timed out', 'TimeoutError'));

it.each([
  ['the browser has no locks', undefined],
  ['the lock is granted', { request: granted }],
  ['the lock is not granted in time', { request: refused }],
])('runs the task once and passes on its error if %s', async (_, locks) => {
  vi.stubGlobal('navigator', { locks });
  // The task fails on purpose: the same `catch` sees a refused lock and a failed task, and only a
  // refusal may lead to a run there. A retry after a grant would make two calls.
  const task = vi.fn(async () => Promise.reject(new Error('task failed')));
  await expect(runWithTabLock('session', task)).rejects.toThrow('task failed');
  expect(task).toHaveBeenCalledTimes(1);
});
