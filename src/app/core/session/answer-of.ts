import { type Observable, lastValueFrom } from 'rxjs';

/**
 * The one answer of a request as a promise. A login ends requests in flight without a value;
 * that rejects like any failure, so that no wait on a request lasts for ever. Waits for the end of the
 * stream, not for its value: leaving earlier would abort a request that has been answered.
 */
export function answerOf<T>(request: Observable<T>): Promise<T> {
  return lastValueFrom(request);
}

/** As `answerOf`, with null in place of a failure. */
export async function answerOrNull<T>(request: Observable<T>): Promise<T | null> {
  try {
    return await answerOf(request);
  } catch (error) {
    console.warn('No answer:', error);
    return null;
  }
}
