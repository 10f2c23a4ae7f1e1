import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, fromEvent, map, merge, of } from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { UserService } from '../../account/user/user-service';
import { type TicketAlertMessage, TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { WebsocketService } from '../../core/push/websocket-service';
import { responseOrNull } from '../../core/session/response-of';
import { AuthStateService } from '../../core/session/auth-state-service';
import { LoginService } from '../../core/session/login-service';
import { isDenial, isProposal } from '../authorisation/authorisation-outcome';
import { TicketAuthHelperService } from '../authorisation/ticket-auth-helper-service';
import type { ITicket } from '../played/played-ticket';
import { TicketDrafts } from '../ticket-drafts';
import { type SentBet, SentBets } from './sent-bets';

const REFUSED = 6;

type OutcomeTextKey =
  | 'ticket.successfully_saved'
  | 'user-notification-bet-positive-5'
  | 'ticket.offline'
  | 'nx_ticket.authorization.timeout';

/**
 * Finds out the result of bets whose response was lost: at startup, after a login or a reconnect, when a new
 * slip is started and when the tab becomes visible.
 */
@Service()
export class UnconfirmedBets {
  private readonly document = inject(DOCUMENT);
  private readonly drafts = inject(TicketDrafts);
  private readonly sentBets = inject(SentBets);
  private readonly authorisation = inject(TicketAuthHelperService);
  private readonly authState = inject(AuthStateService);
  private readonly users = inject(UserService);
  private readonly hub = inject(TicketHelperService);
  private readonly translate = inject(TranslateService);

  constructor() {
    this.authorisation.getAuthTicketConfirmedObservable().subscribe((uuid) => this.clearSlipOf(uuid));
    this.authorisation.getFinalDecisionObservable().subscribe((uuid) => this.sentBets.markResolved(uuid));
    this.authorisation.getRefusalObservable().subscribe((uuid) => this.sentBets.markRefused(uuid));
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .subscribe((notification) => this.handleLateNotification(notification));
    void this.lookUpAll();
    merge(
      inject(LoginService).authProcessFinishedObservable(),
      inject(WebsocketService).getNotificationHistory(),
      // The user may have cleared the slip of a ticket that was accepted.
      this.drafts.newTickets,
      fromEvent(this.document, 'visibilitychange'),
    ).subscribe(() => void this.lookUpAll());
  }

  /** Emits `null` if the platform has no played ticket with this uuid. */
  lookUp(uuid: string): Observable<ITicket | null> {
    return this.users
      .getTicketByUuid(uuid)
      .pipe(map(({ ITicket: ticket }) => (ticket?.code ? ticket : null)));
  }

  /** Tells the user the result. Every status except "refused" means that the ticket was accepted. */
  reportFoundTicket({ pTicketStatusSort }: ITicket, uuid: string): void {
    if (pTicketStatusSort === REFUSED) {
      this.sentBets.markRefused(uuid);
      return this.alert('user-notification-bet-positive-5', 'error');
    }
    this.clearSlipOf(uuid);
    this.sentBets.markResolved(uuid);
    this.alert('ticket.successfully_saved', 'success');
  }

  /** Whether the platform responds, even if with an error. */
  isPlatformReachable(uuid: string): Observable<boolean> {
    return this.lookUp(uuid).pipe(
      map(() => true),
      catchError(({ status }) => of(!!status)),
    );
  }

  /** Only for a bet that was not sent. */
  showOfflineWarning(): void {
    this.alert('ticket.offline', 'warning');
  }

  showUnknownResultWarning(): void {
    this.alert('nx_ticket.authorization.timeout', 'warning');
  }

  /** Looks up the bets without a known result. Hidden tabs skip this, because another tab may tell the user. */
  private async lookUpAll(): Promise<void> {
    await Promise.all([
      this.sentBets.whenLoaded(),
      ...this.drafts.all.map((processor) => processor.whenStoreRead()),
    ]);
    for (const bet of this.sentBets.unconfirmed()) await this.reportResultOf(bet);
  }

  /** Looks for a played ticket, then for a decision of an operator. */
  private async reportResultOf({ uuid, isBetBuilder }: SentBet): Promise<void> {
    // Check this again after each response, because the result may have been reported in the meantime.
    const shouldReport = () =>
      this.isOrphaned(uuid) && this.authState.isAuthenticated() && !this.document.hidden;
    if (!shouldReport()) return;
    const found = await responseOrNull(this.lookUp(uuid));
    if (!shouldReport()) return;
    if (found) return this.reportFoundTicket(found, uuid);
    const decision = await responseOrNull(this.authorisation.readDecision(uuid));
    if (decision && shouldReport()) {
      this.authorisation.reportLateDecision({ ticketUuid: uuid, isBetBuilder }, decision);
    }
  }

  /**
   * Handles a notification that arrives after the client has stopped waiting for it. A toast already shows the
   * result of the ticket, but not the changed terms that an operator has proposed.
   */
  private handleLateNotification(notification: UserNotification): void {
    const uuid = notification.data?.ticketUuid;
    if (!uuid) return;
    if (isProposal(notification) && this.isOrphaned(uuid)) return void this.lookUpAll();
    // If the user has not seen a toast, the result must still be looked up.
    if (this.document.hidden || this.hub.getTicketUuidInProcessing() === uuid) return;
    if (isDenial(notification)) {
      // This is final, even if the dialog with the changed terms is still open.
      this.sentBets.markRefused(uuid);
    } else if (notification.notificationType === 'BET' && this.isOrphaned(uuid)) {
      this.clearSlipOf(uuid);
      this.sentBets.markResolved(uuid);
    }
  }

  /** Whether the result of the bet is unknown and nothing waits for it any more. */
  private isOrphaned(uuid: string): boolean {
    const isAwaited = this.drafts.isPayInPending(uuid) || this.authorisation.isWaitingFor(uuid);
    return !isAwaited && this.sentBets.unconfirmed().some((bet) => bet.uuid === uuid);
  }

  /** Clears the slip with this bet. If no slip contains it, clears the bet builder, which it may have come from. */
  private clearSlipOf(uuid: string): void {
    const processor = this.drafts.all.find((draft) => this.sentBets.isOnSlip(draft.getTicket(), uuid));
    if (processor) this.drafts.newTicket(processor);
    else this.drafts.betBuilderNewTickets.next();
  }

  private alert(key: OutcomeTextKey, mark: TicketAlertMessage['alertMark']): void {
    this.hub.ticketAlert(this.translate.instant('global.ticket'), this.translate.instant(key), mark);
  }
}
