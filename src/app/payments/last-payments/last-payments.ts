import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Failure } from '../../shared-ui/failure/failure';
import type { UserResource } from '../user-resource';
import { type DepositRequest, LastPayment } from '../last-payment/last-payment';

/** The user's deposits with this payment method, newest first. */
@Component({
  selector: 'qz-last-payments',
  imports: [Failure, LastPayment, TranslatePipe],
  template: `
    @if (payments().value(); as list) {
      <section class="qz-card">
        <header>
          <h2>{{ 'profile_withdrawal.last_payments' | translate }}</h2>
          <button type="button" class="qz-button" (click)="refresh.emit()">
            {{ 'payment.refresh' | translate }}
          </button>
        </header>
        @for (payment of list; track payment.uuid) {
          <qz-last-payment [payment]="payment" />
        } @empty {
          <p>{{ 'payment.none_yet' | translate }}</p>
        }
      </section>
    } @else if (payments().error()) {
      <qz-failure (retry)="payments().reload()" />
    }
  `,
  styleUrls: ['../payment-page.css'],
  styles: 'header { display: flex; align-items: center; justify-content: space-between }',
})
export class LastPayments {
  readonly payments = input.required<UserResource<readonly DepositRequest[]>>();
  readonly refresh = output<void>();
}
