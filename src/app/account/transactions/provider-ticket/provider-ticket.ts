import { formatDate } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { textOr } from '../../../core/texts/text-or';
import { Failure } from '../../../shared-ui/failure/failure';
import { UserService } from '../../user/user-service';
import { ticketReader } from '../provider-tickets';
import type { TicketFormatter } from '../formatted-tickets';
import type { UserTransaction } from '../user-transaction';
import { UserTransactionsService } from '../user-transactions-service';

/** Shows the details of a ticket that was played with a game provider. */
@Component({
  selector: `
    qz-alea-ticket-details,
    qz-bet-radar-ticket-details,
    qz-elbet-ticket-details,
    qz-exefeed-ticket-details,
    qz-leap-ticket-details,
    qz-nsoft-ticket-details`,
  imports: [Failure, TranslatePipe],
  templateUrl: './provider-ticket.html',
  styleUrl: './provider-ticket.css',
})
export class ProviderTicket {
  readonly transaction = input.required<UserTransaction>();
  readonly ccy = input<string | null>();

  protected readonly tickets = rxResource({
    params: () => this.transaction(),
    stream: ({ params }) => ticketReader(params)!(this.sources, params, this.formatter()),
  });
  private readonly sources = { transactions: inject(UserTransactionsService), users: inject(UserService) };
  private readonly translate = inject(TranslateService);
  private readonly numbers = inject(NumberFormatPipe);
  private readonly formatter = computed((): TicketFormatter => ({
    translate: (key) => this.translate.instant(key),
    // texts: nsoft7.ticket.status.* elbet_ticket_details_description_*
    name: (key, fallback) => textOr(this.translate, key, fallback),
    time: (value) => {
      const time = new Date(value);
      return isNaN(Number(time)) ? String(value) : formatDate(time, 'dd.MM. HH:mm:ss', 'en');
    },
    decimal: (value, decimals) => this.numbers.transform(value, decimals),
    ccy: this.ccy() ?? '',
  }));
}
