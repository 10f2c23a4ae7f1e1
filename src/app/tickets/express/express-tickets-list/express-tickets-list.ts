import { Component, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilService } from '../../../core/texts/util-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { OpenRow } from '../../open-row';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';
import type { ExpressTicket } from '../express-ticket';
import { ExpressTicketService } from '../express-ticket-service';

/** List of slips that wait to be paid at a shop. A tap on one shows its tips. */
@Component({
  selector: 'qz-express-tickets-accordion-list',
  imports: [EmptyState, IonSpinner, PlayedTicketView, TranslatePipe],
  template: `
    @for (ticket of tickets(); track ticket.uuid) {
      <article>
        <button
          type="button"
          [attr.aria-expanded]="open.isExpanded(ticket)"
          (click)="open.toggleSection(ticket)"
        >
          <span class="code">
            <b>{{ ticket.code }}</b>
            <small>{{ ageOf(ticket) }}</small>
          </span>
          @if (open.isOpening(ticket)) {
            <ion-spinner class="arrow" [attr.aria-label]="'global.please_wait' | translate" />
          } @else {
            <span
              class="arrow {{ open.isExpanded(ticket) ? 'icon-arrow-up' : 'icon-arrow-down' }}"
              aria-hidden="true"
            ></span>
          }
        </button>
        @if (open.isExpanded(ticket)) {
          <qz-played-ticket [ticket]="open.ticket.value()" [isExpress]="true" />
        } @else if (open.hasFailed(ticket)) {
          <p role="alert">{{ 'global.error' | translate }}</p>
        }
      </article>
    } @empty {
      <qz-empty-state
        [message]="'ticket.preview-no-tickets' | translate"
        [action]="'menu.offer' | translate"
        (act)="openOffer()"
      />
    }
  `,
  styleUrl: '../../ticket-rows.css',
})
export class ExpressTicketsList {
  readonly tickets = input<readonly ExpressTicket[] | null>();

  protected readonly open = new OpenRow((uuid) =>
    rxResource({
      params: () => uuid() ?? undefined,
      stream: ({ params }) => this.expressTickets.getTranslatedXTicketByUuid(params),
    }),
  );
  private readonly expressTickets = inject(ExpressTicketService);
  private readonly texts = inject(UtilService);
  private readonly nav = inject(NavController);

  protected openOffer(): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes.OFFER}`);
  }

  /** The stored `createDate` is a string. */
  protected ageOf({ createDate }: ExpressTicket): string {
    return this.texts.getDateStr(new Date(createDate).getTime());
  }
}
