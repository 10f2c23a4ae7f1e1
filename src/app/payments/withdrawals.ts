import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { UserRequests } from '../core/session/user-requests';
import type { VudoResponse } from '../core/session/vudo-response';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from '../shared-ui/user-dialogs';

/** Code of a refusal because the user has not verified their identity. */
const NOT_VERIFIED = 10567;

/** The platform's response to a withdrawal or its cancellation. The message is in the user's language. */
export interface WithdrawalResponse {
  readonly isAccepted: boolean;
  readonly message?: string | null;
  /** Numeric code of the reason. */
  readonly refusal?: unknown;
}

interface WithdrawalOptions {
  /** Title of the dialog with the outcome. */
  readonly header?: string;
  /** Updates the screen from the platform. Resolves to whether the request has taken effect. */
  readonly checkOutcome?: () => Promise<boolean>;
}

/** Converts the common response format of the platform. */
export function toWithdrawalResponse({
  vudoResponseStatus,
  message,
  data,
}: VudoResponse): WithdrawalResponse {
  return { isAccepted: vudoResponseStatus === 'OK', message, refusal: data };
}

/** Sends the requests of all withdrawal methods, and shows their outcome. */
@Service()
export class Withdrawals {
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);

  /**
   * Resolves to whether the request was accepted, after the user has closed the message. If the response is
   * lost, `checkOutcome` checks what the platform has done. A request is never sent again automatically.
   */
  async send(
    request: Observable<WithdrawalResponse>,
    { header, checkOutcome }: WithdrawalOptions = {},
  ): Promise<boolean> {
    const response = await this.userRequests.responseFor(request);
    if (response === undefined) return false;
    const userUuid = this.user.value?.uuid;
    const outcome = checkOutcome?.();
    if (!response) {
      const hasTakenEffect = !!(await outcome);
      // Another user may have logged in during the check.
      if (hasTakenEffect || this.user.value?.uuid !== userUuid) return hasTakenEffect;
      await this.showMessage(this.translate.instant('withdrawal.no_answer'), header);
      return false;
    }
    const { isAccepted, refusal, message } = response;
    const defaultHeader = isAccepted ? undefined : this.translate.instant('global.error');
    if (!isAccepted && Number(refusal) === NOT_VERIFIED) await this.askForIdentity();
    else await this.showMessage(message, header ?? defaultHeader);
    // Update the screen again, because the message may have been open for a long time.
    void checkOutcome?.();
    return isAccepted;
  }

  private async showMessage(message?: string | null, header?: string): Promise<void> {
    await this.dialogs.ask({ header, message: message ?? undefined });
  }

  private async askForIdentity(): Promise<void> {
    const dialog = await this.dialogs.open('payment-error', async () => {
      const { PaymentErrorModal } = await import('bundles/payments');
      return { component: PaymentErrorModal, cssClass: 'custom-modal' };
    });
    await dialog?.onDidDismiss();
  }
}
