import { afterEach, expect, it, vi } from 'vitest';
import { enqueueTask } from './task-queue';

afterEach(() => void vi.restoreAllMocks());

it.each([
  ['one per task', false, ['first', 'tap', 'second', 'third']],
  ['all at once in a hidden page', true, ['first', 'second', 'tap', 'third']],
])('runs callbacks in order, %s', async (_, isHidden, order) => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden);
  const done: string[] = [];
  const last = Promise.withResolvers<void>();
  enqueueTask(() => {
    done.push('first');
    enqueueTask(() => last.resolve(void done.push('third')));
  });
  enqueueTask(() => done.push('second'));
  setTimeout(() => done.push('tap'));
  await last.promise;
  expect(done).toEqual(order);
});
