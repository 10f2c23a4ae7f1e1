import { EMPTY, NEVER, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { answerOf, answerOrNull } from './answer-of';

describe('the wait for an answer', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('gives the answer', async () => {
    await expect(answerOf(of('answer'))).resolves.toBe('answer');
  });

  it.each([
    ['fails', throwError(() => new Error('503'))],
    ['is cancelled', EMPTY],
    ['is never answered', NEVER],
  ])('ends when the request %s', async (_, request) => {
    const answers = Promise.all([
      expect(answerOf(request)).rejects.toThrow(),
      expect(answerOrNull(request)).resolves.toBeNull(),
    ]);
    await vi.advanceTimersByTimeAsync(30000);
    await answers;
  });
});
