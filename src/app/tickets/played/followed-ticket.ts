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

/** So long the platform takes to settle a ticket after the end of a match. */
const SETTLING = 2500;

/**
 * A played ticket on a screen; null when there is none of this uuid. It is read again when something
 * happens to it: a payout, a cash-out, the end of one of its matches.
 */
export function followedTicket(
  uuid: () => string | null | undefined,
): ResourceRef<ITicket | null | undefined> {
  const users = inject(UserService);
  const known = () => untracked(() => (ticket.hasValue() ? ticket.value() : undefined));
  const isOnTicket = (code: number) => matchesOf(known() ?? {}).some((match) => match.code === code);
  const ends = inject(LiveMessageProcessorService)
    .getHeaderChangedObservable()
    .pipe(
      filter(({ action, matchCode }) => action === ChangeAction.REMOVED && isOnTicket(matchCode)),
      debounceTime(SETTLING),
    );
  const notifications = inject(NotificationService).getProcessedNotificationSubject();
  const cashOuts = inject(UserPlayedTicketsService).getReloadPlayedTicketsObservable();

  const read = (params: string) =>
    users.getTicketByUuid(params).pipe(
      map((answer) => answer?.ITicket ?? null),
      // What is on the screen stays there when it cannot be read again.
      catchError((error) => {
        const last = known();
        return last ? of(last) : throwError(() => error);
      }),
    );
  const ticket: ResourceRef<ITicket | null | undefined> = rxResource({
    params: () => uuid() ?? undefined,
    stream: ({ params }) => {
      const news = notifications.pipe(filter(({ data }) => data?.['ticketUuid'] === params));
      return merge(news, ends, cashOuts).pipe(
        startWith(null),
        switchMap(() => read(params)),
      );
    },
  });
  return ticket;
}
