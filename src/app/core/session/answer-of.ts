import { type Observable, firstValueFrom } from 'rxjs';

/**
 * The one answer of a request as a promise. A login ends requests in flight without a value;
 * that rejects like any failure, so that no wait on a request lasts for ever.
 */
export function answerOf<T>(request: Observable<T>): Promise<T> {
  return firstValueFrom(request);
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
