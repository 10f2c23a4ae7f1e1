import { type Observable, defer, retry } from 'rxjs';

/** How long to wait before a part that did not come is asked for anew. */
const PART_RETRY = 3000;

/** A part of the client that is asked for until it comes: `clientPart(() => import('./x'))`. */
export function clientPart<T>(load: () => Promise<T>): Observable<T> {
  return defer(load).pipe(retry({ delay: PART_RETRY }));
}
