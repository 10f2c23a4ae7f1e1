import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { Failure } from '../../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { playedTicketResource } from '../played-ticket-resource';
import { PlayedTicketView } from '../played-ticket-view/played-ticket-view';
import { TicketMarks } from '../ticket-marks/ticket-marks';

/** Dialog that loads a played ticket by its uuid. */
@Component({
  selector: 'qz-played-ticket-modal',
  imports: [Failure, LoadingSpinner, ModalHeader, PlayedTicketView, TicketMarks, TranslatePipe],
  template: `
    <qz-modal-header [title]="'global.ticket' | translate" (closed)="close()">
      @if (ticket.hasValue()) {
        <qz-ticket-marks [ticket]="ticket.value()" />
      }
    </qz-modal-header>
    <div class="notifications-modal-scroll">
      @if (ticket.hasValue() && ticket.value()) {
        <qz-played-ticket
          [ticket]="ticket.value()"
          [isContest]="isContest()"
          [ticketStatus]="ticketStatus()"
        />
      } @else if (ticket.status() === 'resolved' || ticket.error()) {
        <qz-failure (retry)="ticket.reload()" />
      } @else {
        <qz-loading-spinner />
      }
    </div>
  `,
  styles: `
    .notifications-modal-scroll {
      position: relative;
      min-height: 160px;
      overflow: auto;
      padding-bottom: env(safe-area-inset-bottom);
      background: var(--qz-background);
    }
  `,
})
export class PlayedTicketModal {
  readonly ticketUuid = input<string>();
  readonly isContest = input(false);
  readonly ticketStatus = input<string>();

  protected readonly ticket = playedTicketResource(this.ticketUuid);
  private readonly modals = inject(Modals);

  protected close(): void {
    void this.modals.dismiss();
  }
}
