import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, catchError, map, of, tap, throwError, throwIfEmpty } from 'rxjs';

/** What an answer is made of, unless it is piped through `orNull`. */
export type Present = NonNullable<unknown>;

const NO_CONTENT = 204;

/**
 * A request that a login cuts off ends without a word, and whoever asks for a user whose session is over is
 * told null. Both fail here like a request that is never answered, so that nobody has to think of them.
 */
export const answered = <T>(request: Observable<T | null>): Observable<T> =>
  request.pipe(
    catchError((error) => throwError(() => withoutQuery(error))),
    throwIfEmpty(),
    map((answer) => {
      if (answer === null) throw new HttpErrorResponse({ status: NO_CONTENT, statusText: 'No content' });
      return answer;
    }),
  );

/** What was asked may hold the token of a card or the code of a voucher, and a failure that names it is logged. */
function withoutQuery(error: unknown): unknown {
  if (!(error instanceof HttpErrorResponse)) return error;
  const { error: body, headers, status, statusText, url } = error;
  return new HttpErrorResponse({ error: body, headers, status, statusText, url: url?.split('?')[0] });
}

/** To `pipe` a request through whose answer is worth nothing without this field, like the `{}` of a gateway. */
export const answeredWith =
  <K extends string>(field: K) =>
  <T extends { readonly [F in K]?: unknown }>(request: Observable<T>): Observable<T> =>
    request.pipe(
      tap((answer) => {
        if (answer[field] == null) throw new Error(`The answer has no "${field}"`);
      }),
    );

/** To `pipe` a request through to which null is an answer: there is none, or nobody is logged in. */
export const orNull = <T>(request: Observable<T>): Observable<T | null> =>
  request.pipe(catchError((error) => (error.status === NO_CONTENT ? of(null) : throwError(() => error))));

/** Why the platform has refused a request, in the user's language; null where it doesn't say. */
export function refusalWords(error: unknown): string | null {
  return (isRefusal(error) && (error as HttpErrorResponse).error?.message) || null;
}

/** The platform has heard the request, and would say the same again; any other failure leaves open what it did. */
export function isRefusal(error: unknown): boolean {
  if (!(error instanceof HttpErrorResponse)) return false;
  return error.status === NO_CONTENT || (error.status >= 400 && error.status < 500);
}
