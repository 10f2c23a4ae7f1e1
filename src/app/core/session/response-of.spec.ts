/*
 * Covers both ways of awaiting a request, the one that rejects and the one that yields null, with
 * a fake clock so that the timeout passes at once.
 */
import { EMPTY, NEVER, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { responseOf, responseOrNull } from './response-of';

describe('responseOf', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('returns the response', async () => {
    await expect(responseOf(of('answer'))).resolves.toBe('answer');
  });

  it.each([
    ['fails', throwError(() => new Error('503'))],
    ['is cancelled', EMPTY],
    ['is never answered', NEVER],
  ])('stops waiting when the request %s', async (_, request) => {
    // The expectations attach before the clock moves: awaiting them first would hang on `NEVER`,
    // which ends only by the timeout.
    const answers = Promise.all([
      expect(responseOf(request)).rejects.toThrow(),
      expect(responseOrNull(request)).resolves.toBeNull(),
    ]);
    await vi.advanceTimersByTimeAsync(30000);
    await answers;
  });
});
