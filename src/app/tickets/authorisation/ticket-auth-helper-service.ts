import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import {
  EMPTY,
  type Observable,
  Subject,
  catchError,
  filter,
  finalize,
  first,
  map,
  merge,
  takeUntil,
  tap,
  throwIfEmpty,
} from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { type TicketAlertButton, TicketHelperService } from '../../core/hubs/ticket-helper-service';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { nextDifferentUser } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import { decisionTimeout, waitForDecisions } from '../decision-wait';
import type { LoadingRequest, MenuCommand } from '../ticket-events';
import {
  type AuthorisationOutcome,
  type OutcomeMessage,
  UNKNOWN_OUTCOME,
  isProposal,
  outcomeOf,
  resolveAuthStatusMessageKeyForNotificationType,
} from './authorisation-outcome';
import { TicketAuthService } from './ticket-auth-service';

export interface TicketAuthModalRequest {
  readonly ticketUuid: string;
  readonly isBetBuilder: boolean;
}

export interface TicketAuthModalResult {
  readonly dataReturned: { readonly data: Partial<VudoResponse> | null | undefined };
  readonly isBetBuilder: boolean;
  readonly ticketUuid: string;
}

const DECISIONS: readonly string[] = ['PAYIN_DENIED', 'PAYIN_DENIED_TRY_AGAIN', 'BET'];

/** A decision on a ticket. An offer of other terms can also be sent as a denial. */
interface Decision {
  readonly outcome: AuthorisationOutcome;
  readonly isProposal: boolean;
}

/** Waits for an operator's decision on a ticket, and reports it. */
@Service()
export class TicketAuthHelperService {
  private readonly authorisation = inject(TicketAuthService);
  private readonly notifications = inject(NotificationService);
  private readonly hub = inject(TicketHelperService);
  private readonly translate = inject(TranslateService);
  private readonly users = inject(UserInfoService).iUserInfoData;
  private readonly authTimeoutInMs = decisionTimeout(inject(ParameterUtils));

  private readonly confirmed = new Subject<string>();
  private readonly finalDecisions = new Subject<string>();
  private readonly refusals = new Subject<string>();
  private readonly modalRequests = new Subject<TicketAuthModalRequest>();
  private readonly loading = new Subject<LoadingRequest>();
  private readonly menus = new Subject<MenuCommand>();
  private readonly back = new Subject<'back'>();
  /** Tickets that an operator is checking. */
  private readonly waiting = new Set<string>();
  /** Tickets whose changed terms are on the screen. */
  private readonly proposed = new Set<string>();

  handleAuthorizationRequired(ticketUuid: string, isBetBuilder: boolean): void {
    if (this.waiting.has(ticketUuid)) return;
    this.waiting.add(ticketUuid);
    const request = { ticketUuid, isBetBuilder };
    const buttons = this.buttons(isBetBuilder);
    this.loading.next({ status: true, message: this.translate.instant('ticket_authorization.please_wait') });
    // The operator may have decided before the client started to listen.
    merge(this.waitForDecision(ticketUuid), this.readDecision(ticketUuid).pipe(catchError(() => EMPTY)))
      .pipe(
        first(),
        takeUntil(nextDifferentUser(this.users).pipe(tap(() => this.loading.next({ status: false })))),
        finalize(() => this.waiting.delete(ticketUuid)),
      )
      .subscribe({
        next: (decision) => {
          this.loading.next({ status: false });
          this.reportDecision(request, decision, buttons);
          // After a denial, the user can still accept changed terms.
          const keepsSlip = decision.isProposal && decision.outcome === 'PAYIN_DENIED';
          if (!keepsSlip) this.sendAuthTicketConfirmed(ticketUuid);
        },
        error: () => {
          this.loading.next({ status: false });
          this.getAndProcessTicketAuthByUuid(ticketUuid, isBetBuilder, buttons);
        },
      });
  }

  getAndProcessTicketAuthByUuid(
    ticketUuid: string,
    isBetBuilder: boolean,
    buttons?: readonly TicketAlertButton[],
  ): void {
    this.readDecision(ticketUuid)
      .pipe(throwIfEmpty(), takeUntil(nextDifferentUser(this.users)))
      .subscribe({
        next: (decision) => this.reportLateDecision({ ticketUuid, isBetBuilder }, decision, buttons),
        error: () => this.alert(UNKNOWN_OUTCOME, buttons),
      });
  }

  /** Completes without a value if there is no decision yet. */
  readDecision(ticketUuid: string): Observable<Decision> {
    return this.authorisation.getTicketAuthByUuid(ticketUuid).pipe(
      map((response) => outcomeOf(response.ITicketList?.[1])),
      filter((outcome) => outcome !== null && outcome !== 'TICKET_ON_AUTH'),
      map((outcome) => ({ outcome, isProposal: outcome === 'TICKET_ACCEPTED_WITH_CHANGES' })),
    );
  }

  /** Reports a decision that the client was not waiting for. Clears the slip only if the ticket was accepted. */
  reportLateDecision(
    request: TicketAuthModalRequest,
    decision: Decision,
    buttons?: readonly TicketAlertButton[],
  ): void {
    // Clear the slip first. After a final decision is published, only the tab that sent the bet can still find it.
    if (decision.outcome === 'TICKET_ACCEPTED') this.sendAuthTicketConfirmed(request.ticketUuid);
    this.reportDecision(request, decision, buttons);
  }

  /** Publishes that the ticket was accepted or given up, so that its slip can be cleared. */
  sendAuthTicketConfirmed(ticketUuid: string): void {
    this.confirmed.next(ticketUuid);
  }

  getAuthTicketConfirmedObservable(): Observable<string> {
    return this.confirmed.asObservable();
  }

  isWaitingFor(ticketUuid: string): boolean {
    return this.waiting.has(ticketUuid) || this.proposed.has(ticketUuid);
  }

  /** Emits the uuid of a ticket that was accepted, or whose new terms the user has accepted or declined. */
  getFinalDecisionObservable(): Observable<string> {
    return this.finalDecisions.asObservable();
  }

  /** Emits the uuid of a ticket that was refused, but not while the user can still accept new terms. */
  getRefusalObservable(): Observable<string> {
    return this.refusals.asObservable();
  }

  ticketAuthModalSubscribe(): Observable<TicketAuthModalRequest> {
    return this.modalRequests.asObservable();
  }

  /**
   * Handles the user's answer to changed terms. If there is none, the time has run out and a toast will show the
   * result.
   */
  ticketAuthModalHandlerInvoke(result: TicketAuthModalResult): void {
    const { dataReturned, isBetBuilder, ticketUuid } = result;
    const { data } = dataReturned;
    this.proposed.delete(ticketUuid);
    if (!data) return this.hub.ticketAlertHandlerInvoke();
    const buttons = this.buttons(isBetBuilder, () => this.back.next('back'));
    if (!data.message || !data.vudoResponseStatus) {
      return this.getAndProcessTicketAuthByUuid(ticketUuid, isBetBuilder, buttons);
    }
    const isDone = data.vudoResponseStatus === 'OK';
    this.hub.ticketAlert(
      this.translate.instant('global.ticket'),
      data.message,
      isDone ? 'success' : 'error',
      buttons,
    );
    if (!isDone) return;
    this.sendAuthTicketConfirmed(ticketUuid);
    this.finalDecisions.next(ticketUuid);
  }

  loadingSubscribe(): Observable<LoadingRequest> {
    return this.loading.asObservable();
  }

  menuSubscribe(): Observable<MenuCommand> {
    return this.menus.asObservable();
  }

  backSubscribe(): Observable<'back'> {
    return this.back.asObservable();
  }

  private waitForDecision(ticketUuid: string): Observable<Decision> {
    return waitForDecisions(
      this.notifications.getProcessedNotificationSubject(),
      (notification) => notification.data?.['ticketUuid'] === ticketUuid && isDecision(notification),
      this.authTimeoutInMs,
    ).pipe(
      map((notification) => ({
        outcome: notification.notificationType as AuthorisationOutcome,
        isProposal: isProposal(notification),
      })),
    );
  }

  private reportDecision(
    request: TicketAuthModalRequest,
    { outcome, isProposal }: Decision,
    buttons?: readonly TicketAlertButton[],
  ): void {
    if (!isProposal) {
      const message = resolveAuthStatusMessageKeyForNotificationType(outcome);
      const results = message.mark === 'error' ? this.refusals : this.finalDecisions;
      results.next(request.ticketUuid);
      this.alert(message, buttons);
    } else if (this.modalRequests.observed) {
      this.proposed.add(request.ticketUuid);
      // If the user does not answer in time, only a toast shows that the ticket was refused.
      this.hub.setTicketUuidInProcessing(null);
      this.modalRequests.next(request);
    }
  }

  /** A bet from a bet builder can't be copied to the slip. */
  private buttons(isBetBuilder: boolean, onOk?: () => void): TicketAlertButton[] {
    const copy = {
      text: this.translate.instant('ticket_status.copy'),
      handler: () => {
        this.hub.sendCopyTicket();
        this.menus.next({ menuId: 'ticketMenu', type: 'toggle' });
      },
    };
    return [{ text: 'OK', handler: onOk }, ...(isBetBuilder ? [] : [copy])];
  }

  private alert({ key, mark }: OutcomeMessage, buttons?: readonly TicketAlertButton[]): void {
    this.hub.ticketAlert(this.translate.instant('global.ticket'), this.translate.instant(key), mark, buttons);
  }
}

function isDecision(notification: UserNotification): boolean {
  return isProposal(notification) || DECISIONS.includes(notification.notificationType);
}
