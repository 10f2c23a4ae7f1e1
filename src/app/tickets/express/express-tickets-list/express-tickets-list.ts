import { Component, inject, input, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilService } from '../../../core/texts/util-service';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';
import type { ExpressTicket } from '../express-ticket';
import { ExpressTicketService } from '../express-ticket-service';

/** Slips that wait to be paid at a shop; the one that is tapped shows what is on it. */
@Component({
  selector: 'qz-express-tickets-accordion-list',
  imports: [EmptyState, PlayedTicketView, TranslatePipe],
  template: `
    @for (ticket of tickets(); track ticket.uuid) {
      <article>
        <button type="button" [attr.aria-expanded]="isExpanded(ticket)" (click)="toggleSection(ticket)">
          <span class="code">
            <b>{{ ticket.code }}</b>
            <small>{{ ageOf(ticket) }}</small>
          </span>
          <span
            class="arrow {{ isExpanded(ticket) ? 'icon-arrow-up' : 'icon-arrow-down' }}"
            aria-hidden="true"
          ></span>
        </button>
        @if (isExpanded(ticket)) {
          <qz-played-ticket [ticket]="details.value()" [isExpress]="true" />
        }
      </article>
    } @empty {
      <qz-empty-state [message]="'ticket.preview-no-tickets' | translate" />
    }
  `,
  styleUrl: '../../ticket-rows.css',
})
export class ExpressTicketsList {
  readonly tickets = input<readonly ExpressTicket[] | null>();

  protected readonly details = rxResource({
    params: () => this.wanted() ?? undefined,
    stream: ({ params }) => this.expressTickets.getTranslatedXTicketByUuid(params),
  });
  private readonly wanted = signal<string | null>(null);
  private readonly expressTickets = inject(ExpressTicketService);
  private readonly texts = inject(UtilService);

  /** A row opens once its ticket is there. */
  protected isExpanded({ uuid }: ExpressTicket): boolean {
    return this.wanted() === uuid && this.details.hasValue() && !!this.details.value();
  }

  protected toggleSection(ticket: ExpressTicket): void {
    if (this.isExpanded(ticket)) this.wanted.set(null);
    else if (this.wanted() === ticket.uuid) this.details.reload();
    else this.wanted.set(ticket.uuid);
  }

  /** The device keeps the moment as text. */
  protected ageOf({ createDate }: ExpressTicket): string {
    return this.texts.getDateStr(new Date(createDate).getTime());
  }
}
