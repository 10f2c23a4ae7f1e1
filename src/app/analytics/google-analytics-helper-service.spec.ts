/*
 * Tests how matches scrolling into view are gathered into batches per list. Fake timers step
 * through the 500 ms wait, and every emitted batch is recorded as a list name with match IDs. The
 * cases cover the restarting wait, repeated matches and matches added before initialization.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { GoogleAnalyticsHelperService } from './google-analytics-helper-service';

describe('GoogleAnalyticsHelperService', () => {
  let inView: GoogleAnalyticsHelperService;
  let batches: [string, unknown[]][];

  beforeEach(() => {
    vi.useFakeTimers();
    batches = [];
    inView = TestBed.inject(GoogleAnalyticsHelperService);
    inView
      .getNewMatchesInViewAsObservable()
      .subscribe(({ category, matches }) => batches.push([category, matches.map(({ id }) => id)]));
  });
  afterEach(() => void vi.useRealTimers());

  // Adds the IDs, lets the wait run out and returns only the batches that this call caused.
  const seen = (category: string, ...ids: number[]) => {
    batches = [];
    ids.forEach((id) => inView.addMatch({ id }, category));
    vi.advanceTimersByTime(500);
    return batches;
  };

  it('collects matches until there is no new one for 500 ms, separately for each list', () => {
    inView.init();
    // The second call must not lead to duplicate batches.
    inView.init();
    inView.addMatch({ id: 1 }, 'top');
    // One millisecond short of the wait: the matches added next restart it, so the batch is due at
    // 999 ms, not at 500.
    vi.advanceTimersByTime(499);
    inView.addMatch({ id: 2 }, 'live');
    inView.addMatch({ id: 3 }, 'top');
    vi.advanceTimersByTime(499);
    expect(batches).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(batches).toEqual([
      ['top', [1, 3]],
      ['live', [2]],
    ]);
  });

  it('reports a match once while it stays in view', () => {
    inView.init();
    expect(seen('top', 1, 2)).toEqual([['top', [1, 2]]]);
    expect(seen('top', 1, 2, 3)).toEqual([['top', [3]]]);
    expect(seen('top', 1, 2, 3)).toEqual([]);
    // After a batch without new matches, the list is forgotten and its matches are reported again.
    expect(seen('top', 1)).toEqual([['top', [1]]]);
  });

  it('reports the matches that were seen before init, but only the last 100', () => {
    const ids = Array.from({ length: 1000 }, (_, id) => id);
    // Nothing is emitted yet, although the wait has passed.
    expect(seen('top', ...ids)).toEqual([]);
    inView.init();
    vi.advanceTimersByTime(500);
    // Of the IDs 0 to 999, those from 900 on remain, in their original order.
    expect(batches).toEqual([['top', ids.slice(-100)]]);
  });
});
