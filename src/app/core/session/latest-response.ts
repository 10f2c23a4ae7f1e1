import {
  BehaviorSubject,
  EMPTY,
  type MonoTypeOperatorFunction,
  type Observable,
  ReplaySubject,
  Subject,
  defer,
  first,
  retry,
  switchMap,
  timer,
} from 'rxjs';
import { isRefusal } from '../requests/response-operators';

/** Milliseconds until a failed request is sent again. The delay doubles each time, up to five minutes. */
const RETRY_DELAY = 1000;
const MAX_RETRY_DELAY = 300_000;

/** Operator that repeats a request until it is answered or refused. */
export function retryUntilAnswered<T>(subject: string): MonoTypeOperatorFunction<T> {
  return retry({
    delay: (error: unknown, failures: number) => {
      console.warn(`Could not load ${subject}:`, error);
      if (isRefusal(error)) return EMPTY;
      return timer(Math.min(RETRY_DELAY * 2 ** (failures - 1), MAX_RETRY_DELAY));
    },
  });
}

/**
 * Holds the response to a request that is repeated on every reload. Only the response to the latest request
 * counts. Until it arrives, the previous one is kept.
 */
export class LatestResponse<T> {
  private readonly requests = new Subject<Observable<T>>();
  private readonly responses = new ReplaySubject<T>(1);
  private readonly enabled = new BehaviorSubject(true);

  /**
   * With `onlyIfSubscribed`, nothing is requested before the first subscription. Use it for data that takes long
   * to load and that few components show.
   */
  constructor(subject: string, { onlyIfSubscribed = false } = {}) {
    this.enabled.next(!onlyIfSubscribed);
    const whenEnabled = this.enabled.pipe(first(Boolean));
    this.requests
      .pipe(
        switchMap((request) => whenEnabled.pipe(switchMap(() => request.pipe(retryUntilAnswered(subject))))),
      )
      .subscribe(this.responses);
  }

  poll(request: Observable<T>): void {
    this.requests.next(request);
  }

  /** Sets a new value that was not requested. */
  publish(value: T): void {
    this.responses.next(value);
  }

  /** Replays the latest response. Emits nothing before the first one. */
  asObservable(): Observable<T> {
    return defer(() => {
      if (!this.enabled.value) this.enabled.next(true);
      return this.responses;
    });
  }
}
