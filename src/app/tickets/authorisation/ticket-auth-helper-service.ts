import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, finalize, first } from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { type TicketAlertButton, TicketHelperService } from '../../core/hubs/ticket-alerts';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { decisionPatience, followDecisions } from '../decision-wait';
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

/** Waits for the operator who decides on a ticket, and tells what he decided. */
@Service()
export class TicketAuthHelperService {
  private readonly authorisation = inject(TicketAuthService);
  private readonly notifications = inject(NotificationService);
  private readonly hub = inject(TicketHelperService);
  private readonly translate = inject(TranslateService);
  private readonly authTimeoutInMs = decisionPatience(inject(ParameterUtils));

  private readonly confirmed = new Subject<string>();
  private readonly settled = new Subject<string>();
  private readonly modals = new Subject<TicketAuthModalRequest>();
  private readonly loading = new Subject<LoadingRequest>();
  private readonly menus = new Subject<MenuCommand>();
  private readonly back = new Subject<'back'>();
  /** The tickets that the operator looks at, each of which is waited for once. */
  private readonly waiting = new Set<string>();

  handleAuthorizationRequired(ticketUuid: string, isBetBuilder: boolean): void {
    if (this.waiting.has(ticketUuid)) return;
    this.waiting.add(ticketUuid);
    const buttons = this.buttons(isBetBuilder);
    this.loading.next({ status: true, message: this.translate.instant('ticket_authorization.please_wait') });
    followDecisions(
      this.notifications.getProcessedNotificationSubject(),
      (notification) => notification.data?.['ticketUuid'] === ticketUuid && isDecision(notification),
      this.authTimeoutInMs,
    )
      .pipe(
        first(),
        finalize(() => this.waiting.delete(ticketUuid)),
      )
      .subscribe({
        next: (notification) => {
          this.loading.next({ status: false });
          const outcome = notification.notificationType as AuthorisationOutcome;
          if (isProposal(notification)) {
            this.modals.next({ ticketUuid, isBetBuilder });
            if (outcome === 'PAYIN_DENIED') return;
          } else {
            this.settled.next(ticketUuid);
            this.alert(resolveAuthStatusMessageKeyForNotificationType(outcome), buttons);
          }
          this.sendAuthTicketConfirmed(ticketUuid);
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
    this.authorisation.getTicketAuthByUuid(ticketUuid).subscribe({
      next: (answer) => {
        const outcome = outcomeOf(answer.ITicketList?.[1]);
        if (outcome === 'TICKET_ACCEPTED_WITH_CHANGES') {
          return this.modals.next({ ticketUuid, isBetBuilder });
        }
        if (outcome && outcome !== 'TICKET_ON_AUTH') this.settled.next(ticketUuid);
        if (outcome) this.alert(resolveAuthStatusMessageKeyForNotificationType(outcome), buttons);
        else this.alert(UNKNOWN_OUTCOME, buttons);
      },
      error: () => this.alert(UNKNOWN_OUTCOME, buttons),
    });
  }

  /** The ticket stands, or is given up: the slip that it came from is done with. */
  sendAuthTicketConfirmed(ticketUuid: string): void {
    this.confirmed.next(ticketUuid);
  }

  getAuthTicketConfirmedObservable(): Observable<string> {
    return this.confirmed.asObservable();
  }

  isWaitingFor(ticketUuid: string): boolean {
    return this.waiting.has(ticketUuid);
  }

  /** The uuid of a ticket that stands, or never will: what the player may still agree to is open. */
  getSettledObservable(): Observable<string> {
    return this.settled.asObservable();
  }

  ticketAuthModalSubscribe(): Observable<TicketAuthModalRequest> {
    return this.modals.asObservable();
  }

  ticketAuthModalHandlerInvoke(result: TicketAuthModalResult): void {
    const { dataReturned, isBetBuilder, ticketUuid } = result;
    const { data } = dataReturned;
    const buttons = this.buttons(isBetBuilder, () => this.back.next('back'));
    if (!data?.message || !data.vudoResponseStatus) return this.alert(UNKNOWN_OUTCOME, buttons);
    const isDone = data.vudoResponseStatus === 'OK';
    if (isDone) this.settled.next(ticketUuid);
    const mark = isDone ? 'success' : 'error';
    this.hub.ticketAlert(this.translate.instant('global.ticket'), data.message, mark, buttons);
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

  /** A bet that a builder put together cannot be copied onto the slip. */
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
