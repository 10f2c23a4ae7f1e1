import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, distinctUntilChanged, interval, map, skip, startWith } from 'rxjs';
import { dayOf } from '../texts/day-of';

/** How often a page that stays open looks at the calendar. */
const LOOK = 60_000;

/** Says when another day has begun where the device is, also after it has slept. */
export function newDay(): Observable<unknown> {
  const today = () => dayOf(Date.now());
  return interval(LOOK).pipe(
    map(today),
    startWith(today()),
    distinctUntilChanged(),
    skip(1),
    takeUntilDestroyed(),
  );
}
