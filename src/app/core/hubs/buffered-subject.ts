import { type Observable, Subject, concat, defer } from 'rxjs';

/** Buffers values until there is a subscriber, such as a tap on a page that has only just opened. */
export class BufferedSubject<T> extends Subject<T> {
  private readonly buffer: T[] = [];

  override next(value: T): void {
    if (this.observed) super.next(value);
    else this.buffer.push(value);
  }

  override asObservable(): Observable<T> {
    return concat(
      defer(() => this.buffer.splice(0)),
      super.asObservable(),
    );
  }
}
