import { type ResourceRef, inject, untracked } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { catchError, debounceTime, filter, map, merge, of, startWith, switchMap, throwError } from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import { matchesOf } from '../../account/push-messages/result-topics';
import { UserPlayedTicketsService } from '../history/user-played-tickets-service';
import { UserService } from '../../account/user/user-service';
import {
  ChangeAction,
  LiveMessageProcessorService,
} from '../../offer-data/live/live-message-processor-service';
import type { ITicket } from './played-ticket';

/** Time in milliseconds that the platform needs to settle a ticket after the end of a match. */
const SETTLEMENT_DELAY = 2500;

/**
 * Loads a played ticket for a screen. The value is `null` if there is no ticket with this uuid. Reloads the
 * ticket after a payout, a cash-out or the end of one of its matches.
 */
export function playedTicketResource(
  uuid: () => string | null | undefined,
): ResourceRef<ITicket | null | undefined> {
  const users = inject(UserService);
  const currentTicket = () => untracked(() => (ticket.hasValue() ? ticket.value() : undefined));
  const isOnTicket = (code: number) => matchesOf(currentTicket() ?? {}).some((match) => match.code === code);
  const matchEnds = inject(LiveMessageProcessorService)
    .getHeaderChangedObservable()
    .pipe(
      filter(({ action, matchCode }) => action === ChangeAction.REMOVED && isOnTicket(matchCode)),
      debounceTime(SETTLEMENT_DELAY),
    );
  const notifications = inject(NotificationService).getProcessedNotificationSubject();
  const cashOuts = inject(UserPlayedTicketsService).getReloadPlayedTicketsObservable();

  const read = (params: string) =>
    users.getTicketByUuid(params).pipe(
      map((response) => response?.ITicket ?? null),
      // Keep the ticket on the screen if it can't be reloaded.
      catchError((error) => {
        const last = currentTicket();
        return last ? of(last) : throwError(() => error);
      }),
    );
  const ticket: ResourceRef<ITicket | null | undefined> = rxResource({
    params: () => uuid() ?? undefined,
    stream: ({ params }) => {
      const ticketNotifications = notifications.pipe(filter(({ data }) => data?.['ticketUuid'] === params));
      return merge(ticketNotifications, matchEnds, cashOuts).pipe(
        startWith(null),
        switchMap(() => read(params)),
      );
    },
  });
  return ticket;
}
