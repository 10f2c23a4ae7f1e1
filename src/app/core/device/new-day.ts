import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, distinctUntilChanged, interval, map, skip, startWith } from 'rxjs';
import { dayOf } from '../texts/day-of';

/** Milliseconds between two checks of the date. */
const CHECK_INTERVAL = 60_000;

/** Emits when a new day has begun in the device's time zone, even if the device was asleep. */
export function newDay(): Observable<unknown> {
  const today = () => dayOf(Date.now());
  return interval(CHECK_INTERVAL).pipe(
    map(today),
    startWith(today()),
    distinctUntilChanged(),
    skip(1),
    takeUntilDestroyed(),
  );
}
