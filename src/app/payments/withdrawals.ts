import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { UserRequests } from '../core/session/user-requests';
import type { VudoResponse } from '../core/session/vudo-response';
import { UserDialogs } from '../shared-ui/user-dialogs';

/** By this code the platform refuses to pay somebody who has not proven who he is. */
const NOT_VERIFIED = 10567;

/** What the platform says to the wish for a withdrawal, or for an end of it, in the user's language. */
export interface WithdrawalReply {
  readonly isAccepted: boolean;
  readonly message?: string | null;
  /** The reason as a number. */
  readonly refusal?: unknown;
}

interface WithdrawalWish {
  /** Stands above what is said of it. */
  readonly header?: string;
  /** Has the screen show what the platform knows; ends with whether the wish has come true. */
  readonly lookUp?: () => Promise<boolean>;
}

/** What the envelope of most answers says. */
export function replyOf({ vudoResponseStatus, message, data }: VudoResponse): WithdrawalReply {
  return { isAccepted: vudoResponseStatus === 'OK', message, refusal: data };
}

/** How every way to take money out sends its wishes and tells what became of them. */
@Service()
export class Withdrawals {
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);

  /**
   * Ends with whether the wish is granted, once the user has read what is said of it. A lost answer says
   * nothing of what the platform has done: that is looked up, and nothing is ever sent again by itself.
   */
  async send(
    request: Observable<WithdrawalReply>,
    { header, lookUp }: WithdrawalWish = {},
  ): Promise<boolean> {
    const reply = await this.userRequests.answerFor(request);
    if (reply === undefined) return false;
    const lookedUp = lookUp?.();
    if (!reply) {
      const isGranted = !!(await lookedUp);
      if (!isGranted) await this.tell(this.translate.instant('withdrawal.no_answer'), header);
      return isGranted;
    }
    const { isAccepted, refusal, message } = reply;
    if (!isAccepted && Number(refusal) === NOT_VERIFIED) await this.askForIdentity();
    else
      await this.tell(message, header ?? (isAccepted ? undefined : this.translate.instant('global.error')));
    void lookUp?.();
    return isAccepted;
  }

  private async tell(message?: string | null, header?: string): Promise<void> {
    await this.dialogs.ask({ header, message: message ?? undefined });
  }

  private async askForIdentity(): Promise<void> {
    const dialog = await this.dialogs.open('payment-error', async () => {
      const { PaymentErrorModal } = await import('downloads/payments');
      return { component: PaymentErrorModal, cssClass: 'custom-modal' };
    });
    await dialog?.onDidDismiss();
  }
}
