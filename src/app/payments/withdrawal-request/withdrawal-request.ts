import { Component, booleanAttribute, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type Observable, map, tap } from 'rxjs';
import { UserService } from '../../account/user/user-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { requireField } from '../../core/requests/response-operators';
import { Failure } from '../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../shared-ui/loading-spinner/loading-spinner';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { ActiveWithdrawal } from '../active-withdrawal';
import { cashPointLabel } from '../cash/cash-point';
import { PayoutDepozitronService } from '../cash/payout-depozitron-service';
import type { PayoutCode } from '../operator-payout';
import { type WithdrawalResponse, toWithdrawalResponse } from '../withdrawals';

/**
 * Shows the current withdrawal request with a button to cancel it. Without a request, shows the projected form
 * for a new one.
 */
@Component({
  selector: 'qz-withdrawal-request',
  imports: [CurrencyFormatPipe, Failure, LoadingSpinner, TranslatePipe],
  templateUrl: './withdrawal-request.html',
  styleUrls: ['../payment-page.css', './withdrawal-request.css'],
})
export class WithdrawalRequestCard {
  /** Title of the message about a cancellation. */
  readonly header = input.required<'profile.depozitron_withdrawal' | 'withdrawal.dialog_header'>();
  /** Hides the button for requests that are already at the bank, which can't be cancelled. */
  readonly endsAtBank = input(false, { transform: booleanAttribute });
  /**
   * Lets the platform cancel a request that has a `depositAccount` but no known cash point. Otherwise, it can't
   * be cancelled.
   */
  readonly cancelsAll = input(false, { transform: booleanAttribute });
  readonly showsAmount = input(true);
  /** Only withdrawals at a shop have a code. `null` if this page doesn't know it. */
  readonly payoutCode = input<PayoutCode | null>();
  /** The partner's id of the request, if it was made on this page. */
  readonly transactionId = input<string | null>();
  /** The platform has responded to a cancellation, whether or not it was accepted. */
  readonly responded = output<void>();

  protected readonly active = inject(ActiveWithdrawal);
  protected readonly isBusy = signal(false);
  protected readonly cashPoint = computed(() => {
    const point = this.active.cashPoint();
    return point && cashPointLabel(point);
  });
  protected readonly canCancel = computed(
    () => !this.endsAtBank() || this.active.request()?.depositAccount !== 'HALCOM',
  );

  private readonly cashPoints = inject(PayoutDepozitronService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly users = inject(UserService);

  protected async cancelWithdrawal(): Promise<void> {
    if (this.isBusy()) return;
    this.isBusy.set(true);
    const request = this.createCancellation();
    const header = this.translate.instant(this.header());
    if (request) await this.active.send('cancel', request, header);
    else await this.dialogs.ask({ header, message: this.translate.instant('withdrawal.is_final') });
    this.isBusy.set(false);
  }

  /** Returns `null` if the request can't be cancelled. */
  private createCancellation(): Observable<WithdrawalResponse> | null {
    const { depositAccount, uuid } = this.active.request()!;
    const cashPointId = this.active.cashPoint()?.id;
    const transactionId = cashPointId && (this.transactionId() ?? uuid);
    if (!transactionId && depositAccount && !this.cancelsAll()) return null;
    const request = transactionId
      ? this.cashPoints.cancelWithdrawalRequest(cashPointId, transactionId)
      : this.users.cancelRequest();
    return request.pipe(
      requireField('vudoResponseStatus'),
      tap(() => this.responded.emit()),
      map(toWithdrawalResponse),
      // A partner's cash point confirms the cancellation without a message.
      map((response) =>
        response.isAccepted && (transactionId || this.cancelsAll())
          ? { ...response, message: this.translate.instant('withdrawal_request.msg_cancel_request_success') }
          : response,
      ),
    );
  }
}
