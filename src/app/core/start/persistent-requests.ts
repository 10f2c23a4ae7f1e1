import { DOCUMENT, Service, inject } from '@angular/core';
import { EmptyError, type Observable } from 'rxjs';
import { answerOf } from '../session/answer-of';
import { StoredLanguage } from '../texts/stored-language';
import { showNetworkError } from './network-error-overlay';

/** How long an attempt may take, and after how many failed ones the user is told. */
export interface Attempt {
  readonly patience: number;
  readonly quietTries: number;
}

const START_ATTEMPT: Attempt = { patience: 15000, quietTries: 1 };
/** While the overlay stands, the platform is asked again at this distance. */
const RETRY_DELAY = 3000;

/** Requests without whose answers nothing can go on; one overlay tells the user of all that wait. */
@Service()
export class PersistentRequests {
  private readonly document = inject(DOCUMENT);
  private readonly language = inject(StoredLanguage);
  private hideNetworkError: (() => void) | null = null;
  private unanswered = 0;

  /**
   * Asks until there is an answer. After the quiet tries the overlay tells the user; it goes by
   * itself once nothing is waited for any more.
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
        // A login ends the requests in flight; that is no failure of the platform.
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
