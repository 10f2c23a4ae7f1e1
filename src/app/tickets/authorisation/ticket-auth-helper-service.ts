import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, first, throwIfEmpty } from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { type TicketAlertButton, TicketHelperService } from '../../core/hubs/ticket-helper-service';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { decisionPatience, followDecisions } from '../decision-wait';
import type { LoadingRequest, MenuCommand } from '../ticket-events';
import {
  type AuthorisationOutcome,
  type OutcomeMessage,
  UNKNOWN_OUTCOME,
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

  handleAuthorizationRequired(ticketUuid: string, isBetBuilder: boolean): void {
    const buttons = this.buttons(isBetBuilder);
    this.loading.next({ status: true, message: this.translate.instant('ticket_authorization.please_wait') });
    followDecisions(
      this.notifications.getProcessedNotificationSubject(),
      (notification) => notification.data?.['ticketUuid'] === ticketUuid && isDecision(notification),
      this.authTimeoutInMs,
    )
      .pipe(first())
      .subscribe({
        next: ({ notificationType, data }) => {
          this.loading.next({ status: false });
          this.settled.next(ticketUuid);
          const outcome = notificationType as AuthorisationOutcome;
          const isProposal = outcome === 'PAYIN_DENIED' && data?.['authTicketStatus'] === '0';
          if (isProposal) return this.modals.next({ ticketUuid, isBetBuilder });
          if (outcome === 'TICKET_ACCEPTED_WITH_CHANGES') this.modals.next({ ticketUuid, isBetBuilder });
          else this.alert(resolveAuthStatusMessageKeyForNotificationType(outcome), buttons);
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
    this.authorisation
      .getTicketAuthByUuid(ticketUuid)
      .pipe(throwIfEmpty())
      .subscribe({
        next: (answer) => {
          const outcome = outcomeOf(answer?.ITicketList?.[1]);
          if (outcome && outcome !== 'TICKET_ON_AUTH') this.settled.next(ticketUuid);
          if (outcome === 'TICKET_ACCEPTED_WITH_CHANGES') this.modals.next({ ticketUuid, isBetBuilder });
          else if (outcome) this.alert(resolveAuthStatusMessageKeyForNotificationType(outcome), buttons);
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

  /** The uuid of a ticket that has been decided on, one way or the other. */
  getSettledObservable(): Observable<string> {
    return this.settled.asObservable();
  }

  ticketAuthModalSubscribe(): Observable<TicketAuthModalRequest> {
    return this.modals.asObservable();
  }

  ticketAuthModalHandlerInvoke({ dataReturned: { data }, isBetBuilder }: TicketAuthModalResult): void {
    const buttons = this.buttons(isBetBuilder, () => this.back.next('back'));
    if (!data?.message || !data.vudoResponseStatus) return this.alert(UNKNOWN_OUTCOME, buttons);
    const mark = data.vudoResponseStatus === 'OK' ? 'success' : 'error';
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

function isDecision({ notificationType, data }: UserNotification): boolean {
  if (notificationType === 'TICKET_ACCEPTED_WITH_CHANGES') return data?.['authTicketStatus'] !== '1';
  return DECISIONS.includes(notificationType);
}
