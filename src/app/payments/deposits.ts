import { type ResourceRef, Service, computed, inject } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { GoogleAnalyticsService } from '../analytics/google-analytics-service';
import { answerOrNull } from '../core/session/answer-of';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from '../shared-ui/user-dialogs';

/** What the platform says to a deposit, in the user's language. */
export interface DepositAnswer {
  readonly isAccepted: boolean;
  /** An accepted deposit may speak for itself. */
  readonly message?: string | null;
  /** Neither accepted nor refused: the platform will decide later. */
  readonly isPending?: boolean;
}

/** How every way to pay in sends its deposit and tells what became of it. */
@Service()
export class Deposits {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly user = toSignal(inject(UserInfoService).iUserInfoData, { requireSync: true });
  /** Whose money it is: another tab can log somebody else in. */
  readonly userUuid = computed(() => this.user()?.uuid);

  /** For a form that sends a deposit: one that can't be sent as it is filled in has failed, too. */
  submission(send: () => Promise<unknown>) {
    return {
      action: async () => void (await send()),
      onInvalid: () => this.analytics.sendDepositPaymentFailedEvent(),
    };
  }

  /** What a page shows of its user, like his last payments: somebody else who logs in gets his own. */
  listOf<T>(ask: () => Observable<T>): ResourceRef<T | undefined> {
    return rxResource({ params: this.userUuid, stream: ask });
  }

  /**
   * Ends with whether the platform has accepted, once the user has read what it says. When its answer is lost
   * the money may have come all the same: that is looked up where the platform can be asked, and never told as
   * a failure.
   */
  async send(request: Observable<DepositAnswer>, hasCome?: () => Promise<boolean>): Promise<boolean> {
    const sender = this.userUuid();
    const answer = await answerOrNull(request);
    if (this.userUuid() !== sender) return false;
    if (!answer) {
      const isFound = !!(await hasCome?.());
      if (!isFound) await this.tell(this.translate.instant('payment.no_answer'));
      return isFound;
    }
    const { isAccepted, isPending, message } = answer;
    const isRefused = !isAccepted && !isPending;
    if (isRefused) this.analytics.sendDepositPaymentFailedEvent();
    if (message || isRefused)
      await this.tell(message, isRefused ? this.translate.instant('global.error') : undefined);
    return isAccepted;
  }

  private async tell(message?: string | null, header?: string): Promise<void> {
    await this.dialogs.ask({ header, message: message ?? undefined });
  }
}
