import { EMPTY, type Observable, ReplaySubject, Subject, catchError, switchMap } from 'rxjs';

/**
 * What the platform last said to a question that is asked again at every reload. Only the answer to the
 * newest request counts; a failed one leaves what was known.
 */
export class PolledAnswer<T> {
  private readonly requests = new Subject<Observable<T>>();
  private readonly answers = new ReplaySubject<T>(1);

  constructor(subject: string) {
    const answered = (request: Observable<T>) =>
      request.pipe(
        catchError((error) => {
          console.warn(`No answer about ${subject}:`, error);
          return EMPTY;
        }),
      );
    this.requests.pipe(switchMap(answered)).subscribe(this.answers);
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
    return this.answers.asObservable();
  }
}
