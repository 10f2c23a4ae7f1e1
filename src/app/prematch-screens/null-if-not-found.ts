import { type Observable, catchError, of, throwError } from 'rxjs';

/** Operator for a match that may no longer be in the offer. It then emits `null`, because a retry would not help. */
export const nullIfNotFound = <T>(request: Observable<T>): Observable<T | null> =>
  request.pipe(catchError((reason) => (/ 404 /.test(reason) ? of(null) : throwError(() => reason))));
