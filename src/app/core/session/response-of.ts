import { type Observable, lastValueFrom, timeout } from 'rxjs';

/** Default timeout in milliseconds. Sending a document may need longer. */
export const REQUEST_TIMEOUT = 30000;

/**
 * Returns the response of a request as a promise, which rejects after a timeout or if a login cancels the
 * request. Waits for the end of the stream and not only for the first value: unsubscribing before the end would
 * cancel a request that has been answered.
 */
export function responseOf<T>(request: Observable<T>, timeoutMs = REQUEST_TIMEOUT): Promise<T> {
  return lastValueFrom(request.pipe(timeout(timeoutMs)));
}

/** Like `responseOf`, but returns `null` if the request fails. */
export async function responseOrNull<T>(request: Observable<T>, timeoutMs?: number): Promise<T | null> {
  try {
    return await responseOf(request, timeoutMs);
  } catch (error) {
    console.warn('A request failed:', error);
    return null;
  }
}
