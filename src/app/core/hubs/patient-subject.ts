import { type Observable, Subject, concat, defer } from 'rxjs';

/** What is said before anybody listens, as by a tap on a page that has only just opened, waits for the first listener. */
export class PatientSubject<T> extends Subject<T> {
  private readonly early: T[] = [];

  override next(value: T): void {
    if (this.observed) super.next(value);
    else this.early.push(value);
  }

  override asObservable(): Observable<T> {
    return concat(
      defer(() => this.early.splice(0)),
      super.asObservable(),
    );
  }
}
