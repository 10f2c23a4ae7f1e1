import { type Observable, map, of, switchMap } from 'rxjs';
import { requireField, nullIfNoContent } from '../../core/requests/response-operators';
import type { UserService } from '../user/user-service';
import type { AleaBet, ElbetItem, LeapTicket } from './provider-records';
import {
  type FormattedTicket,
  type TicketFormatter,
  formatAleaTickets,
  formatBetRadarTickets,
  formatElbetTickets,
  formatExefeedTickets,
  formatLeapTickets,
  formatNSoftTickets,
} from './formatted-tickets';
import type { UserTransaction } from './user-transaction';
import type { UserTransactionsService } from './user-transactions-service';

export interface TicketSources {
  readonly transactions: UserTransactionsService;
  readonly users: UserService;
}

type TicketReader = (
  sources: TicketSources,
  transaction: UserTransaction,
  formatter: TicketFormatter,
) => Observable<readonly FormattedTicket[]>;

const ELBET_WITHOUT_TICKETS = ['Rocketman', '102'];

/** Loads and formats the tickets of each supported provider, by provider code. */
const PROVIDER_TICKETS: Readonly<Partial<Record<string, TicketReader>>> = {
  NS7: ({ transactions, users }, { externalTicketId }, formatter) =>
    users.getUserAccountInfo().pipe(
      switchMap((account) => {
        if (!account) throw new Error('The user is not logged in');
        return transactions.getNSoftTicketDetails(account.userUuid, externalTicketId!);
      }),
      map((response) => formatNSoftTickets(response, formatter)),
    ),

  ALEA: (sources, transaction, formatter) => {
    const title = transaction.applicationName || transaction.application || '';
    return loadDetails<readonly AleaBet[]>(sources, transaction).pipe(
      map((bets) => formatAleaTickets(bets, title, formatter)),
    );
  },

  ELBET: (sources, transaction, formatter) => {
    const game = transaction.application ?? '';
    if (ELBET_WITHOUT_TICKETS.includes(game)) return of([]);
    return loadDetails<readonly ElbetItem[]>(sources, transaction).pipe(
      nullIfNoContent,
      map((items) => formatElbetTickets(items ?? [], game, formatter)),
    );
  },

  LEAP: (sources, transaction, formatter) =>
    loadDetails<LeapTicket>(sources, transaction).pipe(
      map((ticket) => formatLeapTickets(ticket, transaction.application ?? '', formatter)),
    ),

  BET_RADAR: ({ transactions }, { externalTicketId, application, provider, domain }, formatter) =>
    transactions
      .getBetRadarTicketDetails(externalTicketId!, application, provider, domain)
      .pipe(map((ticket) => formatBetRadarTickets(ticket, formatter))),

  EXEFEED: ({ transactions }, { externalTicketId, application }, formatter) =>
    transactions.getTranslatedExefeedTicketDetails(externalTicketId!, application).pipe(
      requireField('ticketTranslation'),
      map(({ ticketTranslation }) => formatExefeedTickets(ticketTranslation!, application ?? '', formatter)),
    ),
};

export function ticketReader({ provider, externalTicketId }: UserTransaction): TicketReader | undefined {
  return externalTicketId ? PROVIDER_TICKETS[provider ?? ''] : undefined;
}

function loadDetails<T extends object>(
  { transactions }: TicketSources,
  { externalTicketId, application, provider, domain }: UserTransaction,
): Observable<T> {
  return transactions.getTicketDetails(externalTicketId!, application, provider, domain);
}
