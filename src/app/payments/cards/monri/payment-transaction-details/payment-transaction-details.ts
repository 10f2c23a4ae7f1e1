import { formatDate } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe, _ } from '@ngx-translate/core';
import { UserService } from '../../../../account/user/user-service';
import { CurrencyFormatPipe } from '../../../../core/pipes/currency-format-pipe';
import { shownCurrency } from '../../../../core/settings/convert-currency';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { userResource } from '../../../user-resource';
import { Receipt, type ReceiptRow, type ReceiptSection } from '../../receipt/receipt';

export interface TransactionDetails {
  /** With two decimals. */
  readonly amount: string;
  readonly currency: string | { readonly ccy: string };
  readonly uuid: string;
  readonly transId?: string;
  /** The masked number of the card. */
  readonly paymentDisplay?: string;
  readonly replyDesc?: string;
  readonly replyCode?: string;
  readonly transactionAuthorizationCode?: string;
  readonly requestDate: number | string;
  readonly status: string;
}

/** Outcome of a payment, with the order, the transaction, the customer and the merchant. */
@Component({
  selector: 'qz-payment-transaction-details',
  imports: [Receipt, TranslatePipe],
  template: `
    <qz-receipt
      [state]="transactionSuccess() ? 'paid' : 'failed'"
      [message]="message() | translate"
      [amount]="amount()"
      [sections]="sections()"
    />
    <button type="button" class="qz-button" (click)="closeTransactionDetailsEventEmitter.emit()">
      {{ 'global.close' | translate }}
    </button>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--qz-space-4);
    }
    button {
      text-transform: uppercase;
    }
  `,
})
export class PaymentTransactionDetails {
  readonly transactionData = input.required<TransactionDetails | null>();
  readonly transactionSuccess = input.required<boolean>();
  readonly closeTransactionDetailsEventEmitter = output<void>();

  private readonly format = inject(CurrencyFormatPipe);
  private readonly parameters = inject(ParameterUtils);
  private readonly users = inject(UserService);
  private readonly customer = userResource(() => this.users.getUserDetailsForm());

  protected readonly message = computed(() =>
    this.transactionSuccess() ? 'deposit.payment.success_message1' : 'deposit.payment.error_message1',
  );
  private readonly currency = computed(() => {
    const currency = this.transactionData()?.currency;
    return typeof currency === 'object' ? shownCurrency(currency.ccy) : currency;
  });
  protected readonly amount = computed(() => {
    const data = this.transactionData();
    return data ? `${this.format.transform(data.amount, false)} ${this.currency()}` : undefined;
  });
  protected readonly sections = computed((): readonly ReceiptSection[] => {
    const data = this.transactionData();
    if (!data) return [];
    const customer = this.customer.value();
    const transaction: readonly ReceiptRow[] = [
      { label: _('payment.transactionId'), value: data.transId },
      { label: _('ems_mail_card'), value: data.paymentDisplay },
      { label: _('payment.Response'), value: data.replyDesc },
      { label: _('payment.ProcReturnCode'), value: data.replyCode },
      { label: _('payment.transaction_authorization_code'), value: data.transactionAuthorizationCode },
    ];
    return [
      {
        title: _('payment.order_data'),
        rows: [
          { label: _('payment.orderID'), value: data.uuid },
          { label: _('payment.date'), value: formatDate(data.requestDate, 'dd.MM. HH:mm', 'en') },
        ],
      },
      { title: _('payment.transaction_data'), rows: transaction.filter(({ value }) => value) },
      {
        title: _('payment.customer_data'),
        rows: [
          { label: _('l_help.contact.name'), value: customer?.firstname },
          { label: _('l_help.contact.lastname'), value: customer?.lastname },
          { label: _('nx_header.login_username'), value: customer?.username },
        ],
      },
      {
        title: _('payment.merchant_data'),
        rows: [
          { label: _('payment.merchant'), value: this.parameters.getIcParameterValue('merchant_name') },
          { label: 'PIB', value: this.parameters.getIcParameterValue('merchant_pib') },
          {
            label: _('global.address'),
            value: this.parameters.getIcParameterValue('merchant_address')?.replaceAll(';', '\n'),
          },
        ],
      },
    ];
  });
}
