import { type Observable, map, throwIfEmpty } from 'rxjs';

/** A wish without an answer has failed: a login cuts requests off without a value, and a visitor is told null. */
export const answered = <T>(request: Observable<T | null>): Observable<T> =>
  request.pipe(
    throwIfEmpty(),
    map((answer) => {
      if (answer === null) throw new Error('Nobody is logged in');
      return answer;
    }),
  );
