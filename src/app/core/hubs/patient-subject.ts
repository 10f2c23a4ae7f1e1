import { type Observable, Subject, concat, defer } from 'rxjs';

/** Buffers values until there is a subscriber, such as a tap on a page that has only just opened. */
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
