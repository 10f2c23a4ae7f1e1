import { Component, booleanAttribute, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { map, tap } from 'rxjs';
import { UserService } from '../../account/user/user-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { answeredWith } from '../../core/requests/answered';
import { Failure } from '../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../shared-ui/loading-spinner/loading-spinner';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { ActiveWithdrawal } from '../active-withdrawal';
import { cashPointLabel } from '../cash/cash-point';
import { PayoutDepozitronService } from '../cash/payout-depozitron-service';
import type { PayoutCode } from '../own-payout';
import { replyOf } from '../withdrawals';

/**
 * The request that waits to be paid, with the way to call it back. It takes the place of what stands within:
 * the form for a new one.
 */
@Component({
  selector: 'qz-withdrawal-request',
  imports: [CurrencyFormatPipe, Failure, LoadingSpinner, TranslatePipe],
  templateUrl: './withdrawal-request.html',
  styleUrls: ['../payment-page.css', './withdrawal-request.css'],
})
export class WithdrawalRequestCard {
  /** Stands above what is said of a cancellation. */
  readonly header = input.required<'profile.depozitron_withdrawal' | 'withdrawal.dialog_header'>();
  /** Offers no way back from a bank, which has none. */
  readonly endsAtBank = input(false, { transform: booleanAttribute });
  /** Leaves to the platform what the cash points can't cancel; elsewhere that can't be called back. */
  readonly cancelsAll = input(false, { transform: booleanAttribute });
  readonly showsAmount = input(true);
  /** Only shops hand money out for a code; null is one that this page has not been told. */
  readonly payoutCode = input<PayoutCode | null>();
  /** By what name the cash points know a request that was made on this page. */
  readonly transactionId = input<string | null>();
  /** The platform has answered a cancellation, whatever it said. */
  readonly answered = output<void>();

  protected readonly active = inject(ActiveWithdrawal);
  protected readonly isBusy = signal(false);
  protected readonly place = computed(() => {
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
    const answer = this.cancellation();
    const header = this.translate.instant(this.header());
    if (answer) await this.active.send('cancel', answer, header);
    else await this.dialogs.ask({ header, message: this.translate.instant('withdrawal.is_final') });
    this.isBusy.set(false);
  }

  /** Null when nobody could do it. */
  private cancellation() {
    const { depositAccount, uuid } = this.active.request()!;
    const point = this.active.cashPoint();
    const atPoint = point?.id && (this.transactionId() ?? uuid);
    if (!atPoint && depositAccount && !this.cancelsAll()) return null;
    const answer = atPoint
      ? this.cashPoints.cancelWithdrawalRequest(point.id, atPoint)
      : this.users.cancelRequest();
    return answer.pipe(
      answeredWith('vudoResponseStatus'),
      tap(() => this.answered.emit()),
      map(replyOf),
      map((reply) => {
        const isSilent = reply.isAccepted && (atPoint || this.cancelsAll());
        const success = this.translate.instant('withdrawal_request.msg_cancel_request_success');
        return isSilent ? { ...reply, message: success } : reply;
      }),
    );
  }
}
