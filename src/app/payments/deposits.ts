import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { GoogleAnalyticsService } from '../analytics/google-analytics-service';
import { OverlayService } from '../core/overlays/overlay-service';
import { answerOrNull } from '../core/session/answer-of';

/** What the platform says to a deposit, in the user's language. */
export interface DepositAnswer {
  readonly isAccepted: boolean;
  /** An accepted deposit may speak for itself. */
  readonly message?: string | null;
}

/** How every way to pay in sends its deposit and tells what became of it. */
@Service()
export class Deposits {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  /** For a form that sends a deposit: one that can't be sent as it is filled in has failed, too. */
  submission(send: () => Promise<unknown>) {
    return {
      action: async () => void (await send()),
      onInvalid: () => this.analytics.sendDepositPaymentFailedEvent(),
    };
  }

  /**
   * Ends with whether the platform has accepted, once the user has read what it says. When its answer is lost
   * the money may have come all the same: that is looked up where the platform can be asked, and never told as
   * a failure.
   */
  async send(request: Observable<DepositAnswer>, hasCome?: () => Promise<boolean>): Promise<boolean> {
    const answer = await answerOrNull(request);
    if (!answer) {
      const isFound = !!(await hasCome?.());
      if (!isFound) await this.tell(this.translate.instant('payment.no_answer'));
      return isFound;
    }
    const { isAccepted, message } = answer;
    if (!isAccepted) this.analytics.sendDepositPaymentFailedEvent();
    if (message || !isAccepted)
      await this.tell(message, isAccepted ? undefined : this.translate.instant('global.error'));
    return isAccepted;
  }

  private async tell(message?: string | null, header?: string): Promise<void> {
    const alert = await this.overlays.alert({ header, message: message ?? undefined });
    await alert.onDidDismiss();
  }
}
