import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { ExpressTicketService } from '../express-ticket-service';
import { ExpressTicketsList } from '../express-tickets-list/express-tickets-list';

/** The express tickets that this device remembers, whoever made them. */
@Component({
  selector: 'qz-express-tickets',
  imports: [ExpressTicketsList, Page, TranslatePipe],
  template: `
    <qz-page showBack [title]="'global.express_tickets' | translate">
      <qz-express-tickets-accordion-list [tickets]="tickets" />
    </qz-page>
  `,
})
export class ExpressTicketsPage {
  protected readonly tickets = inject(ExpressTicketService).getExpressTickets();
}

export const ExpressTicketsPageModule: Routes = [{ path: '', component: ExpressTicketsPage }];
