import { Component, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import { UserService } from '../../../account/services/user-service';
import { Modals } from '../../../core/overlays/modals';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { PlayedTicketView } from '../played-ticket-view/played-ticket-view';

/** A played ticket of which only the uuid is known. */
@Component({
  selector: 'qz-played-ticket-modal',
  imports: [ModalHeader, PlayedTicketView],
  template: `
    <qz-modal-header [title]="ticket.value()?.code ?? ''" (closed)="close()" />
    <div class="qz-dialog-body"><qz-played-ticket [ticket]="ticket.value()" /></div>
  `,
})
export class PlayedTicketModal {
  readonly ticketUuid = input.required<string>();
  readonly isContest = input(false);
  readonly ticketStatus = input<string>();

  protected readonly ticket = rxResource({
    params: () => this.ticketUuid(),
    stream: ({ params }) => this.users.getTicketByUuid(params).pipe(map((answer) => answer?.ITicket ?? null)),
    defaultValue: null,
  });
  private readonly users = inject(UserService);
  private readonly modals = inject(Modals);

  protected close(): void {
    void this.modals.dismiss();
  }
}
