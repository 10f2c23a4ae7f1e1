/*
 * Checks how repeated requests turn into one kept value: a newer request displaces an older one, a
 * failing one is sent again at growing intervals, and a refused one is given up. Fake timers let
 * fifteen minutes of retries pass at once.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Subject, defer, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LatestResponse } from './latest-response';

/** Seconds after which a failing request is sent within a quarter of an hour. */
const DELAYS = [0, 1, 3, 7, 15, 31, 63, 127, 255, 511, 811];

describe('LatestResponse', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockReturnValue();
  });
  afterEach(() => void vi.useRealTimers());

  it('keeps the response to the latest request, and the previous one while that fails', () => {
    const weather = new LatestResponse<string>('the weather');
    const seen: string[] = [];
    const late = new Subject<string>();

    weather.poll(late);
    weather.poll(of('rain'));
    // By now the second poll has unsubscribed from this subject, so 'sun' reaches nobody.
    late.next('sun');
    weather.poll(throwError(() => new Error('offline')));
    weather.asObservable().subscribe((value) => seen.push(value));
    weather.poll(of('snow'));
    expect(seen).toEqual(['rain', 'snow']);
  });

  it.each([
    ['after growing delays on a server error', 503, DELAYS],
    ['after growing delays if there were too many requests', 429, DELAYS],
    ['only once if the platform refuses it', 403, [0]],
  ])('sends a failing request %s', (_, status, expected) => {
    const start = Date.now();
    const sentAfter: number[] = [];
    const request = defer(() => {
      sentAfter.push((Date.now() - start) / 1000);
      return throwError(() => new HttpErrorResponse({ status }));
    });
    const weather = new LatestResponse<string>('the weather');
    weather.poll(request);
    // The waits of 1, 2, 4 and so on up to 256 seconds add up to 511. The next is capped at 300,
    // giving 811, and the one after would fall at 1111, beyond the 900 seconds here.
    vi.advanceTimersByTime(15 * 60_000);
    expect(sentAfter).toEqual(expected);

    weather.poll(of('rain'));
    vi.advanceTimersByTime(15 * 60_000);
    // The new poll also drops the retry that was still waiting, so the count stays.
    expect(sentAfter).toHaveLength(expected.length);
  });
});
