import { type Signal, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, map, switchMap } from 'rxjs';
import { OdFeedService } from '../offer-data/feeds/od-feed-service';
import type { LiveHeader } from '../offer-data/live/live-records';

/**
 * Tells whether all odds of a running match are locked, because the match is stopped or its odds feed is
 * disabled.
 */
export function liveLock(match: Signal<LiveHeader>): Signal<boolean> {
  const feeds = inject(OdFeedService);
  const isFeedDisabled = toSignal(
    toObservable(match).pipe(
      map(({ feed }) => feed ?? ''),
      distinctUntilChanged(),
      switchMap((feed) => feeds.odFeedDisabledForCode(feed)),
    ),
    { initialValue: false },
  );
  return computed(() => match().liveStatus === 'STOPPED' || isFeedDisabled());
}
