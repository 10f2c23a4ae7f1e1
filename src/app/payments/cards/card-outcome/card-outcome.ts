import { Component, computed, effect, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import type { UserResource } from '../../user-resource';
import { Receipt, type ReceiptSection } from '../receipt/receipt';

/** A payment that the user has made at a gateway, with its status on the platform. */
export interface CardOutcome {
  /** 0 if paid, 1 while the platform waits for the gateway. */
  readonly status: number;
  /** Reason for a refusal, in the user's language. */
  readonly reason?: string | null;
  /** Including the currency. */
  readonly amount?: string;
  readonly sections: readonly ReceiptSection[];
}

const PAID = 0;
const WAITING = 1;

/**
 * Replaces the form when the user returns from a gateway. `null` means that the platform doesn't know the
 * payment.
 */
@Component({
  selector: 'qz-card-outcome',
  imports: [Failure, LoadingSpinner, Receipt, TranslatePipe],
  template: `
    <section class="qz-card">
      @if (payment() !== undefined) {
        @if (payment(); as payment) {
          <!-- texts: payment.profile.payment_done_* -->
          @let words = 'payment.profile.payment_done_' + payment.status + '_mess' | translate;
          <qz-receipt
            [state]="stateOf(payment)"
            [message]="payment.reason ? payment.reason + '\\n' + words : words"
            [amount]="payment.amount"
            [sections]="payment.sections"
          />
        } @else {
          <qz-receipt state="failed" [message]="'global.error' | translate" [sections]="[]" />
        }
        <button type="button" class="qz-button" (click)="closed.emit()">
          {{ 'global.close' | translate }}
        </button>
      } @else if (outcome().error()) {
        <qz-failure (retry)="outcome().reload()" />
      } @else {
        <qz-loading-spinner />
      }
    </section>
  `,
  styleUrl: '../../payment-page.css',
})
export class CardOutcomeCard {
  readonly outcome = input.required<UserResource<CardOutcome | null>>();
  readonly closed = output<void>();

  protected readonly payment = computed(() => this.outcome().value());

  constructor() {
    const analytics = inject(GoogleAnalyticsService);
    const first = effect(() => {
      if (this.payment() === undefined) return;
      first.destroy();
      if (this.payment()?.status !== PAID) analytics.sendDepositPaymentFailedEvent();
    });
  }

  protected stateOf({ status }: CardOutcome): 'paid' | 'waiting' | 'failed' {
    if (status === PAID) return 'paid';
    return status === WAITING ? 'waiting' : 'failed';
  }
}
