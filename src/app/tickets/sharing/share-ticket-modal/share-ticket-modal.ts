/*
 * Takes the user's comment from a text area, sends it with the ticket's data through the sharing
 * service and maps the answer to one of the community outcomes. The button passes the text to
 * `share`, and both its response and its error end in `showOutcome`, which hands the alert a
 * callback that closes the dialog. The `isSharing` signal links these steps to the template: while
 * it is set, a spinner replaces the button, so no second request can start from there.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { CommunityAlert } from '../community-alert';
import { type CommunityOutcome, refusalOf } from '../community-outcomes';
import { TicketVeloraSharingService } from '../ticket-velora-sharing-service';

/** Dialog that publishes an open ticket in the community, with a comment of the user. */
@Component({
  selector: 'qz-share-ticket-modal',
  imports: [IonSpinner, ModalHeader, TranslatePipe],
  template: `
    <qz-modal-header [title]="'share.button.open.ticket' | translate" (closed)="close()" />
    <div class="qz-dialog-body">
      <textarea
        #analysis
        class="qz-input"
        rows="5"
        [disabled]="isSharing()"
        [placeholder]="'share.ticket.modal.analysis.text' | translate"
        [attr.aria-label]="'share.ticket.modal.analysis.text' | translate"
      ></textarea>
      @if (isSharing()) {
        <ion-spinner name="bubbles" [attr.aria-label]="'global.please_wait' | translate" />
      } @else {
        <button type="button" class="qz-button qz-main-button" (click)="share(analysis.value)">
          {{ 'share.ticket.open.ticket.button' | translate }}
        </button>
      }
    </div>
  `,
  styles: `
    .qz-dialog-body {
      display: grid;
      gap: var(--qz-space-3);
      justify-items: center;
    }

    textarea.qz-input {
      padding-block: var(--qz-space-3);
    }

    .qz-button {
      width: 100%;
    }
  `,
})
export class ShareTicketModal {
  readonly ticketCode = input.required<string>();
  readonly ticketStatus = input(0);
  readonly userId = input<string>();

  protected readonly isSharing = signal(false);
  private readonly sharing = inject(TicketVeloraSharingService);
  private readonly alert = inject(CommunityAlert);
  private readonly modals = inject(Modals);

  protected share(analysis: string): void {
    this.isSharing.set(true);
    // The `null` is the extra win type. Without one, status 0 is sent as category 0 and status 1
    // as category 3.
    this.sharing
      .shareTicket(this.userId(), this.ticketCode(), this.ticketStatus(), null, analysis)
      .subscribe({
        // A response that arrives without the message 'success', even an empty one, still counts
        // as failed.
        next: (response) => this.showOutcome(response?.message === 'success' ? 'success' : 'failed'),
        // `error` is the body of the error response: `{ error: 1002 }` becomes 'known', while a
        // body without a listed number falls back to 'failed'.
        error: ({ error }) => this.showOutcome(refusalOf(error) ?? 'failed'),
      });
  }

  protected close(): void {
    void this.modals.dismiss();
  }

  private showOutcome(outcome: CommunityOutcome): void {
    this.isSharing.set(false);
    this.alert.show(outcome, () => this.close());
  }
}
