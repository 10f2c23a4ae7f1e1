import { type Observable, defer, retry } from 'rxjs';

/** Milliseconds until a failed download is retried. */
const PART_RETRY = 3000;

/** Loads a lazy part of the client, retrying until it succeeds: `clientPart(() => import('./x'))`. */
export function clientPart<T>(load: () => Promise<T>): Observable<T> {
  return defer(load).pipe(retry({ delay: PART_RETRY }));
}
