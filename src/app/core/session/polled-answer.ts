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
import { isRefusal } from '../requests/answered';

/** Milliseconds until a failed request is sent again. The delay doubles each time, up to five minutes. */
const FIRST_REPEAT = 1000;
const LONGEST_REPEAT = 300_000;

/** Operator that repeats a request until it is answered or refused. */
export function untilAnswered<T>(subject: string): MonoTypeOperatorFunction<T> {
  return retry({
    delay: (error: unknown, failures: number) => {
      console.warn(`No answer about ${subject}:`, error);
      if (isRefusal(error)) return EMPTY;
      return timer(Math.min(FIRST_REPEAT * 2 ** (failures - 1), LONGEST_REPEAT));
    },
  });
}

/**
 * Holds the response to a request that is repeated on every reload. Only the response to the latest request
 * counts. Until it arrives, the previous one is kept.
 */
export class PolledAnswer<T> {
  private readonly requests = new Subject<Observable<T>>();
  private readonly answers = new ReplaySubject<T>(1);
  private readonly wanted = new BehaviorSubject(true);

  /**
   * With `onlyIfWanted`, nothing is requested before the first subscription. Use it for data that takes long to
   * load and that few components show.
   */
  constructor(subject: string, { onlyIfWanted = false } = {}) {
    this.wanted.next(!onlyIfWanted);
    const whenWanted = this.wanted.pipe(first(Boolean));
    this.requests
      .pipe(switchMap((request) => whenWanted.pipe(switchMap(() => request.pipe(untilAnswered(subject))))))
      .subscribe(this.answers);
  }

  poll(request: Observable<T>): void {
    this.requests.next(request);
  }

  /** Sets a new value that was not requested. */
  publish(answer: T): void {
    this.answers.next(answer);
  }

  /** Replays the latest response. Emits nothing before the first one. */
  asObservable(): Observable<T> {
    return defer(() => {
      if (!this.wanted.value) this.wanted.next(true);
      return this.answers;
    });
  }
}
