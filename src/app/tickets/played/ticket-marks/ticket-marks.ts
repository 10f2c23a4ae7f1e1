import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

interface MarkedTicket {
  readonly freeBet?: boolean | null;
  readonly betBuilder?: boolean | null;
}

/** Short marks for a ticket that was paid with a free bet or created in a bet builder. */
@Component({
  selector: 'qz-ticket-marks',
  imports: [TranslatePipe],
  template: `
    @if (ticket()?.freeBet) {
      <abbr class="ticket-type ticket-type-freebet" [title]="'ticket.type.title.FREEBET' | translate">F</abbr>
    }
    @if (ticket()?.betBuilder) {
      <abbr class="ticket-type ticket-type-freebet" [title]="'ticket.type.title.BET_BUILDER' | translate">
        BB
      </abbr>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    abbr {
      display: inline-block;
      padding: 1px 5px;
      border-radius: 4px;
      background: var(--qz-base);
      color: var(--qz-on-base);
      font-size: var(--qz-text-small);
      font-weight: 700;
      text-decoration: none;
    }
  `,
})
export class TicketMarks {
  readonly ticket = input<MarkedTicket | null>();
}
