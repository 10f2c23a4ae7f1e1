import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { TicketService } from '../../tickets/ticket-service';
import { Drawers } from '../drawers';

/** Leads to the bet slip while the bars are out of view; an empty slip needs no way to it. */
@Component({
  selector: 'qz-ticket-fab',
  imports: [TranslatePipe],
  template: `
    @if (getTicketNumOfMatches(); as matches) {
      <button type="button" class="icon-ticket" (click)="toggleTicektMenu()">
        {{ 'global.ticket' | translate }}
        <strong>{{ matches }}</strong>
      </button>
    }
  `,
  styleUrl: './ticket-fab.css',
})
export class TicketFab {
  private readonly ticketService = inject(TicketService);
  private readonly drawers = inject(Drawers);

  protected getTicketNumOfMatches(): number {
    return this.ticketService.getTicket().getMatchesAsArray().length;
  }

  protected toggleTicektMenu(): void {
    void this.drawers.open('ticketMenu');
  }
}
