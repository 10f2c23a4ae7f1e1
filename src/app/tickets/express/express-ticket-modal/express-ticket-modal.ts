import { Component, inject, input } from '@angular/core';
import { Modals } from '../../../core/overlays/modals';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { Barcode } from '../../../shared-ui/barcode/barcode';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';

/** Shows the code with which a slip is paid at a betting shop. */
@Component({
  selector: 'qz-expressticket-modal',
  imports: [Barcode, ModalHeader],
  template: `
    <qz-modal-header [title]="title()" (closed)="close()" />
    <div class="qz-dialog-body">
      <p>{{ confirmMessage() }}</p>
      <p>{{ confirmCode() }}</p>
      <p class="expressticket-modal--ticket-code">{{ ticketCode() }}</p>
      @if (hasBarcode) {
        <qz-barcode [code]="ticketCode()" />
      }
      <p>{{ confirmInfo() }}</p>
      <button type="button" class="qz-button qz-main-button" (click)="close()">OK</button>
    </div>
  `,
  styles: `
    :host {
      text-align: center;
    }

    .expressticket-modal--ticket-code {
      font-size: 1.2rem;
      font-weight: 700;
      user-select: text;
    }

    .qz-button {
      width: 100%;
    }
  `,
})
export class ExpressTicketModal {
  readonly title = input('');
  readonly confirmMessage = input('');
  readonly confirmCode = input('');
  readonly confirmInfo = input('');
  readonly ticketCode = input('');

  protected readonly hasBarcode = inject(ParameterUtils).isIcParameterOn('enableBarcodeExpressTicket');
  private readonly modals = inject(Modals);

  protected close(): void {
    void this.modals.dismiss();
  }
}
