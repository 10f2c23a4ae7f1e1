import { DatePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';

/** A deposit that the user has requested, as the platform lists it. */
export interface DepositRequest {
  readonly uuid: string;
  readonly amount: number;
  readonly status: number | string;
  readonly requestDate: number;
}

/** A row of the last payments. Actions for the payment are shown below it. */
@Component({
  selector: 'qz-last-payment',
  imports: [CurrencyFormatPipe, DatePipe, TranslatePipe],
  template: `
    @let shown = payment();
    <b>{{ shown.amount | currencyFormat }}</b>
    <!-- texts: payment.status_* -->
    <span>{{ 'payment.status_' + shown.status | translate }}</span>
    <small>{{ shown.uuid }}</small>
    <time>{{ shown.requestDate | date: 'dd.MM. HH:mm' }}</time>
    <ng-content />
  `,
  styleUrl: './last-payment.css',
})
export class LastPayment {
  readonly payment = input.required<DepositRequest>();
}
