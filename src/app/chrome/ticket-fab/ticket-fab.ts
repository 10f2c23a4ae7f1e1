import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { TicketService } from '../../tickets/ticket-service';
import { Drawers } from '../drawers';

/** Floating button to the bet slip, shown while the bars are hidden and the slip is not empty. */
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
