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

/** What did not come is asked for again after so long, then after twice as long, up to five minutes. */
const FIRST_REPEAT = 1000;
const LONGEST_REPEAT = 300_000;

/** To `pipe` a request through that goes out again until it is answered, or refused. */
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
 * What the platform last said to a question that is asked again at every reload. Only the answer to the
 * newest request counts; until it comes, what was known stays.
 */
export class PolledAnswer<T> {
  private readonly requests = new Subject<Observable<T>>();
  private readonly answers = new ReplaySubject<T>(1);
  private readonly wanted = new BehaviorSubject(true);

  /** What few screens show, and takes long to read, goes out only once somebody wants it. */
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

  /** For what the answer becomes without being asked for. */
  publish(answer: T): void {
    this.answers.next(answer);
  }

  /** Replays the last answer; silent before the first. */
  asObservable(): Observable<T> {
    return defer(() => {
      if (!this.wanted.value) this.wanted.next(true);
      return this.answers;
    });
  }
}
