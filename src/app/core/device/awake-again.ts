import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, filter, interval, timeInterval } from 'rxjs';

const TICK = 30_000;
/** A page in the background still has its turn once a minute: after a longer gap the device has slept. */
const SLEEP = 180_000;

/** The device goes on after it has slept, which servers and networks may have taken for its end. */
export function awakeAgain(): Observable<unknown> {
  return interval(TICK).pipe(
    timeInterval(),
    filter((turn) => turn.interval > SLEEP),
    takeUntilDestroyed(),
  );
}
