import { type Observable, lastValueFrom, timeout } from 'rxjs';

/** Beyond this nobody believes in an answer any more; sending a document may need longer. */
export const PATIENCE = 30000;

/**
 * The one answer of a request as a promise. A login ends requests in flight without a value, and some
 * are never answered: both reject like any failure, so that no wait on a request lasts for ever. Waits
 * for the end of the stream, not for its value: leaving earlier would abort a request that has been answered.
 */
export function answerOf<T>(request: Observable<T>, patience = PATIENCE): Promise<T> {
  return lastValueFrom(request.pipe(timeout(patience)));
}

/** As `answerOf`, with null in place of a failure. */
export async function answerOrNull<T>(request: Observable<T>, patience?: number): Promise<T | null> {
  try {
    return await answerOf(request, patience);
  } catch (error) {
    console.warn('No answer:', error);
    return null;
  }
}
