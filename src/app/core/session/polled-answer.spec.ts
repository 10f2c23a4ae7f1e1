/*
 * Checks in one sequence that a newer request displaces an older one and that a failure leaves the
 * last value in place.
 */
import { Subject, of, throwError } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { PolledAnswer } from './polled-answer';

describe('PolledAnswer', () => {
  it('keeps the answer to the newest request, and what was known when there is none', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const answer = new PolledAnswer<string>('the weather');
    const seen: string[] = [];
    const late = new Subject<string>();

    answer.poll(late);
    answer.poll(of('rain'));
    // The second poll has already unsubscribed from `late`, so 'sun' is lost.
    late.next('sun');
    answer.poll(throwError(() => new Error('offline')));
    answer.asObservable().subscribe((value) => seen.push(value));
    answer.poll(of('snow'));
    expect(seen).toEqual(['rain', 'snow']);
  });
});
