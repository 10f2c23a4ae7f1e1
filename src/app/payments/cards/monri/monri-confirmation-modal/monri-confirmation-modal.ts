import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe, _ } from '@ngx-translate/core';
import { formatDate } from '@angular/common';
import { Modals } from '../../../../core/overlays/modals';
import { CurrencyFormatPipe } from '../../../../core/pipes/currency-format-pipe';
import { AppSettings } from '../../../../core/settings/app-settings';
import { UserInfoService } from '../../../../core/user/user-info-service';
import { ModalHeader } from '../../../../shared-ui/modal-header/modal-header';
import { merchantSection } from '../../merchants';
import type { MonriRequest } from '../monri-payment-service';
import { orderDetails } from '../order-details';
import { Receipt, type ReceiptSection } from '../../receipt/receipt';

/** The receipt of a deposit that the gateway has approved. */
@Component({
  selector: 'qz-monri-confirmation-modal',
  imports: [CurrencyFormatPipe, ModalHeader, Receipt, TranslatePipe],
  template: `
    <qz-modal-header [title]="'user-notification-in-positive' | translate" (closed)="close()" />
    @if (userInfo()) {
      <div class="qz-dialog-body">
        <qz-receipt state="paid" [amount]="transaction().amount | currencyFormat" [sections]="sections()" />
      </div>
    }
  `,
})
export class MonriConfirmationModal {
  readonly transaction = input.required<MonriRequest>();

  private readonly modals = inject(Modals);
  private readonly edition = inject(AppSettings).properties?.instanceCode;
  protected readonly userInfo = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly sections = computed((): readonly ReceiptSection[] => {
    const { uuid, requestDate, additionalInfo, orderDetails: details } = this.transaction();
    const { approval_code: approvalCode, response_code: responseCode } = orderDetails(details);
    const user = this.userInfo();
    return [
      { title: _('payment.order_data'), rows: [{ label: _('payment.orderID'), value: uuid }] },
      {
        title: _('payment.transaction_data'),
        rows: [
          { label: _('payment.authCode'), value: approvalCode },
          { label: _('payment.date'), value: formatDate(requestDate, 'dd-MM-yyyy HH:mm:ss', 'en') },
          { label: _('payment.Response'), value: additionalInfo },
          { label: _('payment.ProcReturnCode'), value: responseCode },
        ],
      },
      {
        title: _('payment.customer_data'),
        rows: [
          { label: _('profile.details_name'), value: user?.firstname },
          { label: _('registration.dialog_header.lastname'), value: user?.lastname },
          { label: 'Email', value: user?.email },
        ],
      },
      merchantSection(this.edition),
    ];
  });

  protected close(): void {
    void this.modals.dismiss();
  }
}
