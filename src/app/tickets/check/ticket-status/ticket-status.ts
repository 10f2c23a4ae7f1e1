import { Component, inject, input } from '@angular/core';
import { AppSettings } from '../../../core/settings/app-settings';
import type { ITicket } from '../../played/played-ticket';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';

/** Shows the ticket that was found, or a picture before the first search. */
@Component({
  selector: 'qz-ticket-status',
  imports: [PlayedTicketView],
  template: `
    @if (hasTicket() && ticket()) {
      <qz-played-ticket [ticket]="ticket()" [ticketScanned]="ticketScanned()" ticketStatus="true" />
    } @else if (hasTicket() === null) {
      <div [class]="picture + ' icon-ticket'" aria-hidden="true"></div>
    }
  `,
  styles: `
    .icon-ticket {
      --icon-size: 96px;

      display: grid;
      place-items: center;
      width: 90%;
      max-width: 350px;
      height: min(140vw, 350px);
      margin: 0 auto;
      color: var(--qz-line);
    }
  `,
})
export class TicketStatus {
  /** `null` before the first search. */
  readonly hasTicket = input<boolean | null>(null);
  readonly ticket = input<ITicket | null>();
  readonly ticketScanned = input(false);

  protected readonly picture =
    inject(AppSettings).properties?.instanceCode === 'kormk' ? 'ticket-status-img-mk' : 'ticket-status-img';
}
