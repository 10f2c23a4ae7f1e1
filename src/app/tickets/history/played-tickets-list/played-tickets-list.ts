import { DatePipe } from '@angular/common';
import { Component, effect, inject, input, linkedSignal, untracked } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import type { PlayedTicketRow } from '../played-tickets';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { OpenRow } from '../../open-row';
import { playedTicketResource } from '../../played/played-ticket-resource';
import type { ITicket } from '../../played/played-ticket';
import { PlayedTicketView } from '../../played/played-ticket-view/played-ticket-view';
import { TicketMarks } from '../../played/ticket-marks/ticket-marks';

/** CSS classes by `pTicketStatusSort`. */
const STATUS_CLASSES = [
  'icon-status odd-status-unknown',
  'icon-status odd-status-loss',
  'icon-status odd-status-win',
  'icon-status odd-status-win',
  'icon-status odd-status-win',
  'icon-status odd-status-loss',
];
const PAID = 4;
const USUAL_TYPES = ['VUDO', 'JBET', 'VBET'];

interface RowsSource {
  readonly tickets: readonly PlayedTicketRow[] | null | undefined;
  readonly opened: ITicket | null | undefined;
}

/** List of played tickets as short rows. A tap on one shows the whole ticket. */
@Component({
  selector: 'qz-played-tickets-accordion-list',
  imports: [
    CurrencyFormatPipe,
    DatePipe,
    EmptyState,
    IonSpinner,
    PlayedTicketView,
    TicketMarks,
    TranslatePipe,
  ],
  templateUrl: './played-tickets-list.html',
  styleUrls: ['../../ticket-rows.css', './played-tickets-list.css'],
})
export class PlayedTicketsList {
  readonly tickets = input<readonly PlayedTicketRow[] | null>();

  protected readonly open = new OpenRow(playedTicketResource);
  /** The rows of the list, updated with the newer data of a ticket that was opened. */
  protected readonly rows = linkedSignal<RowsSource, readonly PlayedTicketRow[]>({
    source: () => ({
      tickets: this.tickets(),
      opened: this.open.ticket.hasValue() ? this.open.ticket.value() : null,
    }),
    computation: ({ tickets, opened }, last) => {
      if (!last || last.source.tickets !== tickets) return tickets ?? [];
      return last.value.map((row) =>
        row.uuid === opened?.uuid ? { ...row, ...opened, uuid: row.uuid } : row,
      );
    },
  });
  private readonly translate = inject(TranslateService);

  constructor() {
    let isFirst = true;
    effect(() => {
      this.tickets();
      if (!isFirst) untracked(() => this.open.refresh());
      isFirst = false;
    });
  }

  protected statusClassOf({ pTicketStatusSort }: PlayedTicketRow): string {
    return STATUS_CLASSES[pTicketStatusSort ?? -1] ?? '';
  }

  protected winOf({ pTicketStatusSort, win, possibleWin }: PlayedTicketRow): number | null | undefined {
    if (pTicketStatusSort === PAID) return win;
    return (possibleWin ?? 0) > 0 ? possibleWin : null;
  }

  /** Only for special types, which have texts in the instances that use them. */
  protected typeOf({ ticketType, freeBet }: PlayedTicketRow): { label: string; title: string } | null {
    if (!ticketType || freeBet || USUAL_TYPES.includes(ticketType)) return null;
    // texts: ticket.type.*
    const textOf = (key: string): string => this.translate.instant(key);
    return { label: textOf(`ticket.type.${ticketType}`), title: textOf(`ticket.type.title.${ticketType}`) };
  }
}
