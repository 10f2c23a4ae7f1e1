import { type Observable, map, of, switchMap } from 'rxjs';
import { answeredWith, orNull } from '../../core/requests/answered';
import type { UserService } from '../user/user-service';
import type { AleaBet, ElbetItem, LeapTicket } from './provider-records';
import {
  type TicketSheet,
  type Words,
  aleaSheets,
  betRadarSheets,
  elbetSheets,
  exefeedSheets,
  leapSheets,
  nSoftSheets,
} from './ticket-sheets';
import type { UserTransaction } from './user-transaction';
import type { UserTransactionsService } from './user-transactions-service';

export interface TicketSources {
  readonly transactions: UserTransactionsService;
  readonly users: UserService;
}

type TicketReader = (
  sources: TicketSources,
  transaction: UserTransaction,
  words: Words,
) => Observable<readonly TicketSheet[]>;

const ELBET_WITHOUT_TICKETS = ['Rocketman', '102'];

/** Loads and formats the tickets of each supported provider, by provider code. */
const PROVIDER_TICKETS: Readonly<Partial<Record<string, TicketReader>>> = {
  NS7: ({ transactions, users }, { externalTicketId }, words) =>
    users.getUserAccountInfo().pipe(
      map((account) => {
        if (!account) throw new Error('Nobody is logged in');
        return account.userUuid;
      }),
      switchMap((player) => transactions.getNSoftTicketDetails(player, externalTicketId!)),
      map((answer) => nSoftSheets(answer, words)),
    ),

  ALEA: ({ transactions }, { externalTicketId, application, applicationName, provider, domain }, words) =>
    transactions
      .getTicketDetails<readonly AleaBet[]>(externalTicketId!, application, provider, domain)
      .pipe(map((bets) => aleaSheets(bets, applicationName || application || '', words))),

  ELBET: ({ transactions }, { externalTicketId, application, provider, domain }, words) =>
    ELBET_WITHOUT_TICKETS.includes(application ?? '')
      ? of([])
      : transactions
          .getTicketDetails<readonly ElbetItem[]>(externalTicketId!, application, provider, domain)
          .pipe(
            orNull,
            map((items) => elbetSheets(items ?? [], application ?? '', words)),
          ),

  LEAP: ({ transactions }, { externalTicketId, application, provider, domain }, words) =>
    transactions
      .getTicketDetails<LeapTicket>(externalTicketId!, application, provider, domain)
      .pipe(map((ticket) => leapSheets(ticket, application ?? '', words))),

  BET_RADAR: ({ transactions }, { externalTicketId, application, provider, domain }, words) =>
    transactions
      .getBetRadarTicketDetails(externalTicketId!, application, provider, domain)
      .pipe(map((ticket) => betRadarSheets(ticket, words))),

  EXEFEED: ({ transactions }, { externalTicketId, application }, words) =>
    transactions.getTranslatedExefeedTicketDetails(externalTicketId!, application).pipe(
      answeredWith('ticketTranslation'),
      map(({ ticketTranslation }) => exefeedSheets(ticketTranslation!, application ?? '', words)),
    ),
};

export function ticketReader({ provider, externalTicketId }: UserTransaction): TicketReader | undefined {
  return externalTicketId ? PROVIDER_TICKETS[provider ?? ''] : undefined;
}
