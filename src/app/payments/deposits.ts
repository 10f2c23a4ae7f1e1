import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { GoogleAnalyticsService } from '../analytics/google-analytics-service';
import { UserRequests } from '../core/session/user-requests';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from '../shared-ui/user-dialogs';

/** The platform's response to a deposit. The message is in the user's language. */
export interface DepositResponse {
  readonly isAccepted: boolean;
  /** May be missing for an accepted deposit. In that case, no message is shown. */
  readonly message?: string | null;
  /** Neither accepted nor refused: the platform decides later. */
  readonly isPending?: boolean;
}

/** Kind of a form error that does not count as a failed deposit: the card belongs to another payment method. */
export const WRONG_BRAND = 'brand';

/** Sends the deposits of all payment methods, and shows their outcome. */
@Service()
export class Deposits {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);

  /**
   * Returns the submission options for a deposit form. Invalid input also counts as a failed deposit, unless the
   * only error is the kind of card.
   */
  submission(send: () => Promise<unknown>) {
    return {
      action: async () => void (await send()),
      onInvalid: (form: () => { errorSummary(): readonly { readonly kind: string }[] }) => {
        const isFailure = form()
          .errorSummary()
          .some(({ kind }) => kind !== WRONG_BRAND);
        if (isFailure) this.analytics.sendDepositPaymentFailedEvent();
      },
    };
  }

  /**
   * Resolves to whether the platform has accepted the deposit, after the user has closed the message. If the
   * response is lost, the money may still have arrived, so no failure is shown. `checkArrival` checks this where
   * possible. `onConfirm` is called when the user presses "OK".
   */
  async send(
    request: Observable<DepositResponse>,
    checkArrival?: () => Promise<boolean>,
    onConfirm?: () => void,
  ): Promise<boolean> {
    const response = await this.userRequests.responseFor(request);
    if (response === undefined) return false;
    const userUuid = this.user.value?.uuid;
    if (!response) {
      const hasArrived = !!(await checkArrival?.());
      // Another user may have logged in during the check.
      if (hasArrived || this.user.value?.uuid !== userUuid) return hasArrived;
      await this.dialogs.ask({ message: this.translate.instant('payment.no_answer'), onConfirm });
      return false;
    }
    const { isAccepted, isPending, message } = response;
    if (!isAccepted && !isPending) await this.showFailure(message, onConfirm);
    else if (message) await this.dialogs.ask({ message, onConfirm });
    return isAccepted;
  }

  /** Shows that a deposit has failed, and reports it to analytics. */
  async showFailure(message?: string | null, onConfirm?: () => void): Promise<void> {
    this.analytics.sendDepositPaymentFailedEvent();
    const header = this.translate.instant('global.error');
    await this.dialogs.ask({ header, message: message ?? undefined, onConfirm });
  }
}
