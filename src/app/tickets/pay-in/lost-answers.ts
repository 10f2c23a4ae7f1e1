import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, fromEvent, map, merge, of } from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { UserService } from '../../account/user/user-service';
import { type TicketAlertMessage, TicketHelperService } from '../../core/hubs/ticket-alerts';
import { WebsocketService } from '../../core/push/websocket-service';
import { answerOrNull } from '../../core/session/answer-of';
import { AuthStateService } from '../../core/session/auth-state-service';
import { LoginService } from '../../core/session/login-service';
import { isDenial, isProposal } from '../authorisation/authorisation-outcome';
import { TicketAuthHelperService } from '../authorisation/ticket-auth-helper-service';
import type { ITicket } from '../played/played-ticket';
import { TicketDrafts } from '../ticket-drafts';
import { SentBets } from './sent-bets';

const REFUSED = 6;

type Outcome =
  | 'ticket.successfully_saved'
  | 'user-notification-bet-positive-5'
  | 'ticket.offline'
  | 'nx_ticket.authorization.timeout';

/**
 * Finds out the result of bets whose response was lost: at startup, after a login or a reconnect, when a new
 * slip is started and when the tab becomes visible.
 */
@Service()
export class LostAnswers {
  private readonly document = inject(DOCUMENT);
  private readonly drafts = inject(TicketDrafts);
  private readonly sentBets = inject(SentBets);
  private readonly authorisation = inject(TicketAuthHelperService);
  private readonly authState = inject(AuthStateService);
  private readonly users = inject(UserService);
  private readonly hub = inject(TicketHelperService);
  private readonly translate = inject(TranslateService);

  constructor() {
    this.authorisation.getAuthTicketConfirmedObservable().subscribe((uuid) => this.endSlipOf(uuid));
    this.authorisation.getSettledObservable().subscribe((uuid) => this.sentBets.settle(uuid));
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .subscribe((notification) => this.hearLate(notification));
    void this.findUnsettled();
    merge(
      inject(LoginService).authProcessFinishedObservable(),
      inject(WebsocketService).getNotificationHistory(),
      // The user may have cleared the slip of a ticket that was accepted.
      this.drafts.newTickets,
      fromEvent(this.document, 'visibilitychange'),
    ).subscribe(() => void this.findUnsettled());
  }

  /** Emits `null` if the platform has no played ticket with this uuid. */
  lookUp(uuid: string): Observable<ITicket | null> {
    return this.users
      .getTicketByUuid(uuid)
      .pipe(map(({ ITicket: ticket }) => (ticket?.code ? ticket : null)));
  }

  /** Tells the user the result. Every status except "refused" means that the ticket was accepted. */
  tellFound({ pTicketStatusSort }: ITicket, uuid: string): void {
    const isTaken = pTicketStatusSort !== REFUSED;
    if (isTaken) this.endSlipOf(uuid);
    this.sentBets.settle(uuid);
    if (isTaken) this.alert('ticket.successfully_saved', 'success');
    else this.alert('user-notification-bet-positive-5', 'error');
  }

  /** Whether the platform responds, even if with an error. */
  isPlatformReached(uuid: string): Observable<boolean> {
    return this.lookUp(uuid).pipe(
      map(() => true),
      catchError(({ status }) => of(!!status)),
    );
  }

  /** Only for a bet that was not sent. */
  tellOffline(): void {
    this.alert('ticket.offline', 'warning');
  }

  tellUncertain(): void {
    this.alert('nx_ticket.authorization.timeout', 'warning');
  }

  /** Looks up the bets without a known result. Hidden tabs skip this, because another tab may tell the user. */
  private async findUnsettled(): Promise<void> {
    await Promise.all([
      this.sentBets.whenLoaded(),
      ...this.drafts.all.map((processor) => processor.whenStoreRead()),
    ]);
    for (const { uuid, isBetBuilder } of this.sentBets.unsettled()) {
      const isWanted = () => this.isLost(uuid) && this.authState.isAuthenticated() && !this.document.hidden;
      const found = isWanted() && (await answerOrNull(this.lookUp(uuid)));
      if (found && isWanted()) this.tellFound(found, uuid);
      if (!isWanted()) continue;
      const decision = await answerOrNull(this.authorisation.readDecision(uuid));
      if (decision && isWanted()) this.authorisation.tellLate({ ticketUuid: uuid, isBetBuilder }, decision);
    }
  }

  /**
   * Handles a notification that arrives after the client has stopped waiting for it. A toast already shows the
   * result of the ticket, but not the changed terms that an operator has proposed.
   */
  private hearLate(notification: UserNotification): void {
    const uuid = notification.data?.ticketUuid;
    if (!uuid || !this.isLost(uuid)) return;
    if (isProposal(notification)) return void this.findUnsettled();
    // If no slip contains the bet, keep it: the tab that sent it may still look it up.
    if (notification.notificationType === 'BET' && this.endSlipOf(uuid)) this.sentBets.settle(uuid);
    else if (isDenial(notification)) this.sentBets.refuse(uuid);
  }

  /** Whether the result of the bet is unknown and nothing waits for it any more. */
  private isLost(uuid: string): boolean {
    const isFollowed = this.drafts.isOnItsWay(uuid) || this.authorisation.isWaitingFor(uuid);
    return !isFollowed && this.sentBets.unsettled().some((bet) => bet.uuid === uuid);
  }

  /** Clears the slip with this bet. Returns `false` if there is none, as for bets from a bet builder. */
  private endSlipOf(uuid: string): boolean {
    const processor = this.drafts.all.find((one) => this.sentBets.isOn(one.getTicket(), uuid));
    if (processor) this.drafts.newTicket(processor);
    else this.drafts.betBuilderNewTickets.next();
    return !!processor;
  }

  private alert(key: Outcome, mark: TicketAlertMessage['alertMark']): void {
    this.hub.ticketAlert(this.translate.instant('global.ticket'), this.translate.instant(key), mark);
  }
}
