import { DOCUMENT, Service, inject } from '@angular/core';
import { EmptyError, type Observable } from 'rxjs';
import { responseOf } from '../session/response-of';
import { StoredLanguage } from '../texts/stored-language';
import { showNetworkError } from './network-error-overlay';
import { pause } from './pause';

export interface RetryOptions {
  /** Timeout of the first attempts in milliseconds. */
  readonly timeout: number;
  /** How many attempts may fail before the user is told. */
  readonly silentAttempts: number;
}

const DEFAULT_RETRY: RetryOptions = { timeout: 15000, silentAttempts: 1 };
/** Milliseconds between the attempts while the overlay is shown. */
const RETRY_DELAY = 3000;

/** Requests that the application can't continue without. One overlay covers all that fail. */
@Service()
export class PersistentRequests {
  private readonly document = inject(DOCUMENT);
  private readonly language = inject(StoredLanguage);
  private hideNetworkError: (() => void) | null = null;
  private failedRequests = 0;

  /**
   * Retries the request until it is answered. After `silentAttempts` failures the overlay is shown. It disappears
   * when no failed request is left.
   */
  async sendUntilAnswered<T>(
    request: Observable<T>,
    { timeout, silentAttempts } = DEFAULT_RETRY,
  ): Promise<T> {
    let failures = 0;
    for (;;) {
      const hasFailed = failures >= silentAttempts;
      try {
        const response = await responseOf(request, hasFailed ? undefined : timeout);
        if (response === null) throw new Error('The response is empty');
        if (hasFailed) this.removeFailedRequest();
        return response;
      } catch (error) {
        // A login cancels pending requests. That is not a failure.
        if (error instanceof EmptyError) continue;
        failures++;
        if (failures < silentAttempts) continue;
        if (failures === silentAttempts) {
          console.error('Request failed:', error);
          this.addFailedRequest();
        }
        await pause(RETRY_DELAY);
      }
    }
  }

  private addFailedRequest(): void {
    this.failedRequests++;
    const reload = () => this.document.defaultView!.location.reload();
    this.hideNetworkError ??= showNetworkError(this.document, this.language.value(), reload);
  }

  private removeFailedRequest(): void {
    this.failedRequests--;
    if (this.failedRequests > 0) return;
    this.hideNetworkError?.();
    this.hideNetworkError = null;
  }
}
