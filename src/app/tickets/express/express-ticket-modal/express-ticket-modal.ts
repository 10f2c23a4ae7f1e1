import { Component, inject, input } from '@angular/core';
import { Modals } from '../../../core/overlays/modals';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';

/** The code with which a slip is paid at a shop. */
@Component({
  selector: 'qz-expressticket-modal',
  imports: [ModalHeader],
  template: `
    <qz-modal-header [title]="title()" (closed)="close()" />
    <div class="qz-dialog-body">
      <p>{{ confirmMessage() }}</p>
      <p>{{ confirmCode() }}</p>
      <p class="expressticket-modal--ticket-code">{{ ticketCode() }}</p>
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
  `,
})
export class ExpressTicketModal {
  readonly title = input('');
  readonly confirmMessage = input('');
  readonly confirmCode = input('');
  readonly confirmInfo = input('');
  readonly ticketCode = input('');

  private readonly modals = inject(Modals);

  protected close(): void {
    void this.modals.dismiss();
  }
}
