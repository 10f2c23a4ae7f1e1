import { type Observable, lastValueFrom, timeout } from 'rxjs';

/** Default timeout in milliseconds. Sending a document may need longer. */
export const PATIENCE = 30000;

/**
 * Returns the response of a request as a promise, which rejects after a timeout or if a login cancels the
 * request. Waits for the end of the stream and not only for the first value: unsubscribing before the end would
 * cancel a request that has been answered.
 */
export function answerOf<T>(request: Observable<T>, patience = PATIENCE): Promise<T> {
  return lastValueFrom(request.pipe(timeout(patience)));
}

/** Like `answerOf`, but returns `null` if the request fails. */
export async function answerOrNull<T>(request: Observable<T>, patience?: number): Promise<T | null> {
  try {
    return await answerOf(request, patience);
  } catch (error) {
    console.warn('No answer:', error);
    return null;
  }
}
