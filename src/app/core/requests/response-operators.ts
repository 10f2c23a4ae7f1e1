import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, catchError, map, of, tap, throwError, throwIfEmpty } from 'rxjs';

/** Type of a response. It is never `null`, except with `nullIfNoContent`. */
export type NonNull = NonNullable<unknown>;

const NO_CONTENT = 204;
/** "Request Timeout" and "Too Many Requests": the same request may succeed later. */
const TEMPORARY_ERRORS = [408, 429];

/**
 * Lets a request fail if it returns nothing: a login has cancelled it, or the platform has returned `null`, as
 * it does after the session has expired. Callers can treat both like a request without a response.
 */
export const requireContent = <T>(request: Observable<T | null>): Observable<T> =>
  request.pipe(
    catchError((error) => throwError(() => withoutQuery(error))),
    throwIfEmpty(),
    map((response) => {
      if (response === null) throw new HttpErrorResponse({ status: NO_CONTENT, statusText: 'No content' });
      return response;
    }),
  );

/**
 * Removes the query from the URL of an error. Errors are logged, and the query may contain a card token or a
 * voucher code.
 */
function withoutQuery(error: unknown): unknown {
  if (!(error instanceof HttpErrorResponse)) return error;
  const { error: body, headers, status, statusText, url } = error;
  return new HttpErrorResponse({ error: body, headers, status, statusText, url: url?.split('?')[0] });
}

/**
 * Operator for a request whose response is useless without this field, such as the `{}` of a gateway. It then
 * fails.
 */
export const requireField =
  <K extends string>(field: K) =>
  <T extends { readonly [F in K]?: unknown }>(request: Observable<T>): Observable<T> =>
    request.pipe(
      tap((response) => {
        if (response[field] == null) throw new Error(`The response has no "${field}"`);
      }),
    );

/** Operator for a request that may return `null`: there is no result, or nobody is logged in. */
export const nullIfNoContent = <T>(request: Observable<T>): Observable<T | null> =>
  request.pipe(catchError((error) => (error.status === NO_CONTENT ? of(null) : throwError(() => error))));

/** Returns the platform's reason for refusing a request, in the user's language, or `null` if it gives none. */
export function refusalMessage(error: unknown): string | null {
  return (isRefusal(error) && (error as HttpErrorResponse).error?.message) || null;
}

/**
 * Returns whether the platform has received and refused the request. It would do so again. After any other
 * failure it is unknown whether the request was processed.
 */
export function isRefusal(error: unknown): boolean {
  if (!(error instanceof HttpErrorResponse) || TEMPORARY_ERRORS.includes(error.status)) return false;
  return error.status === NO_CONTENT || (error.status >= 400 && error.status < 500);
}
