import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, filter, interval, timeInterval } from 'rxjs';

const CHECK_INTERVAL = 30_000;
/**
 * In milliseconds. Browsers run the timers of a background page at least once a minute, so after a longer gap,
 * the device was asleep.
 */
const MIN_SLEEP_TIME = 180_000;

/** Emits when the device was asleep. Servers and networks may have closed its connections. */
export function awakeAgain(): Observable<unknown> {
  return interval(CHECK_INTERVAL).pipe(
    timeInterval(),
    filter((tick) => tick.interval > MIN_SLEEP_TIME),
    takeUntilDestroyed(),
  );
}
