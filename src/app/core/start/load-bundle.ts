import { type Observable, defer, retry } from 'rxjs';

/** Milliseconds until a failed download is retried. */
const RETRY_DELAY = 3000;

/** Loads a lazy part of the client, retrying until it succeeds: `loadBundle(() => import('./x'))`. */
export function loadBundle<T>(load: () => Promise<T>): Observable<T> {
  return defer(load).pipe(retry({ delay: RETRY_DELAY }));
}
