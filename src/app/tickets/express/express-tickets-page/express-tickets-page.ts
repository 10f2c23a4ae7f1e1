import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { map, startWith } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { TicketHelperService } from '../../../core/hubs/ticket-helper-service';
import { ExpressTicketService } from '../express-ticket-service';
import { ExpressTicketsList } from '../express-tickets-list/express-tickets-list';

/** Page with all express tickets that are stored on this device, of any user. */
@Component({
  selector: 'qz-express-tickets',
  imports: [ExpressTicketsList, Page, TranslatePipe],
  template: `
    <qz-page showBack [title]="'global.express_tickets' | translate">
      <qz-express-tickets-accordion-list [tickets]="tickets()" />
    </qz-page>
  `,
})
export class ExpressTicketsPage {
  private readonly expressTickets = inject(ExpressTicketService);
  /** Updates when the bet slip next to the list adds a ticket. */
  protected readonly tickets = toSignal(
    inject(TicketHelperService)
      .expressTicketAlertSubscribe()
      .pipe(
        startWith(null),
        map(() => this.expressTickets.getExpressTickets()),
      ),
  );
}

export const ExpressTicketsPageModule: Routes = [{ path: '', component: ExpressTicketsPage }];
