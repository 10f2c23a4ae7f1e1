import { Component, input } from '@angular/core';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { OddPipe } from '../../../core/pipes/odd-pipe';
import type { ITicket } from '../played-ticket';

/** A ticket that was paid in, with its tips and its money. */
@Component({
  selector: 'qz-played-ticket',
  imports: [CurrencyFormatPipe, OddPipe],
  template: `
    @for (system of ticket()?.ticketStatusSystem; track $index) {
      @for (match of system.ticketStatusMatch; track match.code) {
        <p>
          {{ match.home }} – {{ match.away }}
          @for (tip of match.ticketStatusTipType; track $index) {
            <br />
            {{ tip.groupName }}
            <b>{{ tip.caption }}</b>
            {{ tip.odd | odd }}
          }
        </p>
      }
    }
    <p>{{ ticket()?.payIn | currencyFormat }}</p>
  `,
})
export class PlayedTicketView {
  readonly ticket = input<ITicket | null>();
  /** The same ticket as an operator changed it. */
  readonly ticketAuth = input<ITicket | null>();
  readonly page = input<string>();
}
