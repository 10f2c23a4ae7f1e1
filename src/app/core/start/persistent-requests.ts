import { DOCUMENT, Service, inject } from '@angular/core';
import { EmptyError, type Observable } from 'rxjs';
import { answerOf } from '../session/answer-of';
import { StoredLanguage } from '../texts/stored-language';
import { showNetworkError } from './network-error-overlay';

/**
 * `patience`: timeout of the first attempts in milliseconds. `quietTries`: how many of them may fail before the
 * user is told.
 */
export interface Attempt {
  readonly patience: number;
  readonly quietTries: number;
}

const START_ATTEMPT: Attempt = { patience: 15000, quietTries: 1 };
/** Milliseconds between the attempts while the overlay is shown. */
const RETRY_DELAY = 3000;

/** Requests that the application can't continue without. One overlay covers all that fail. */
@Service()
export class PersistentRequests {
  private readonly document = inject(DOCUMENT);
  private readonly language = inject(StoredLanguage);
  private hideNetworkError: (() => void) | null = null;
  private unanswered = 0;

  /**
   * Retries the request until it is answered. After `quietTries` failures the overlay is shown. It disappears
   * when no failed request is left.
   */
  async insist<T>(request: Observable<T>, { patience, quietTries } = START_ATTEMPT): Promise<T> {
    let failures = 0;
    for (;;) {
      try {
        const answer = await answerOf(request, failures < quietTries ? patience : undefined);
        if (answer === null) throw new Error('The answer is empty');
        if (failures >= quietTries && --this.unanswered === 0) this.clearNetworkError();
        return answer;
      } catch (error) {
        // A login cancels pending requests. That is not a failure.
        if (error instanceof EmptyError || ++failures < quietTries) continue;
        if (failures === quietTries) {
          console.error('Request failed:', error);
          this.unanswered++;
          this.displayNetworkErrorModal();
        }
        await new Promise((resolve) => setTimeout(resolve, RETRY_DELAY));
      }
    }
  }

  private displayNetworkErrorModal(): void {
    const reload = () => this.document.defaultView!.location.reload();
    this.hideNetworkError ??= showNetworkError(this.document, this.language.value(), reload);
  }

  private clearNetworkError(): void {
    this.hideNetworkError?.();
    this.hideNetworkError = null;
  }
}
