import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import {
  BehaviorSubject,
  type Observable,
  ReplaySubject,
  Subject,
  catchError,
  finalize,
  map,
  merge,
  mergeMap,
  of,
  race,
  switchMap,
  takeUntil,
  takeWhile,
  tap,
} from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { UserPlayedTicketsService } from '../history/user-played-tickets-service';
import { UserService } from '../../account/user/user-service';
import { BufferedSubject } from '../../core/hubs/buffered-subject';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { PlatformClock } from '../../core/requests/platform-clock';
import { UserRequests } from '../../core/session/user-requests';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { nextDifferentUser } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import { decisionTimeout, waitForDecisions } from '../decision-wait';
import { randomUuid } from '../random-uuid';
import type { LoadingRequest } from '../ticket-events';
import { pendingOffers } from './pending-offers';

export interface PrepayoutAlertRequest {
  readonly ticketUuid: string;
  readonly proposedCashout: number;
  readonly payIn: number | null;
  readonly prepaymentToken: string | null;
}

/** An offer that the user has to answer before its deadline, in milliseconds since the epoch. */
export interface PrepayoutModalRequest {
  readonly ticketUuid: string;
  readonly prepaymentUuid: string;
  readonly proposedPayout: number;
  readonly requestDeadline: number;
}

/** The result of the offer dialog. Without `data` the outcome is not known yet. */
export interface PrepayoutModalResult {
  readonly ticketUuid: string;
  readonly data?: Partial<VudoResponse> | null;
}

type Decision = Pick<UserNotification, 'notificationType' | 'body' | 'data'>;

/** A cash-out in progress. The decision on it contains the uuid of the ticket or of the request. */
interface CashOut {
  readonly ticketUuid: string;
  readonly requestUuid: string;
}

type Mark = 'success' | 'warning' | 'error';

const DECISIONS: readonly string[] = [
  'PREPAYMENT_DENIED',
  'PREPAYMENT_EXPIRED',
  'PREPAYMENT_CONFIRM_REQUIRED',
  'PREPAYMENT_CONFIRM_DENIED',
  'PREPAYMENT_CONFIRM_EXPIRED',
  'PREPAYMENT_APPROVED',
  'PAYOUT',
];
const REQUEST_TITLE = 'Cashout';

/** Cashes out an open ticket: asks the user, sends the request and waits for the platform's decision. */
@Service()
export class PrepayoutHelperService {
  private readonly playedTickets = inject(UserPlayedTicketsService);
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private readonly userRequests = inject(UserRequests);
  private readonly notifications = inject(NotificationService);
  private readonly hub = inject(TicketHelperService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly clock = inject(PlatformClock);
  private readonly prepayoutTimeoutInMs = decisionTimeout(this.parameters);

  private readonly confirmations = new BufferedSubject<PrepayoutAlertRequest>();
  private readonly offers = new BufferedSubject<PrepayoutModalRequest>();
  private readonly loading = new Subject<LoadingRequest>();
  private readonly reloads = new Subject<void>();
  private readonly refusedTicket = new BehaviorSubject<string | null>(null);
  /** Offers that the client did not receive in time: before a restart, or while the phone was asleep. */
  private readonly missedOffers = this.notifications
    .getLastNotifications()
    .pipe(mergeMap((last) => pendingOffers(last, this.clock.now())));

  constructor() {
    this.missedOffers.subscribe((offer) => this.offer(offer));
  }

  showPrePayout(): boolean {
    return this.parameters.isIcParameterOn('showPrePayout');
  }

  /** Above this amount an operator has to approve the cash-out. */
  useAuthForAutoPrePayout(amount: number | null | undefined): boolean {
    const limit = this.parameters.getParameterValue<number>('B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT');
    return amount != null && limit !== null && amount > limit;
  }

  submitPrePayoutAlert(
    ticketUuid: string,
    proposedCashout: number,
    payIn: number | null = null,
    prepaymentToken: string | null = null,
  ): void {
    this.hub.setTicketUuidInProcessing(ticketUuid);
    this.confirmations.next({ ticketUuid, proposedCashout, payIn, prepaymentToken });
  }

  submitPrePayoutAlertSubjectSubscribe(): Observable<PrepayoutAlertRequest> {
    return this.confirmations.asObservable();
  }

  async submitPrePayoutAlertHandlerInvoke({
    ticketUuid,
    proposedCashout,
    prepaymentToken,
  }: Omit<PrepayoutAlertRequest, 'payIn'>): Promise<void> {
    const cashOut = { ticketUuid, requestUuid: randomUuid() };
    this.startLoading();
    // Record from now on, because decisions can arrive before the response.
    const notifications = new ReplaySubject<UserNotification>();
    const recording = this.notificationsForThisUser().subscribe(notifications);
    const request = this.playedTickets
      .submitPrePayoutRequest(ticketUuid, cashOut.requestUuid, proposedCashout, prepaymentToken)
      .pipe(switchMap((response) => this.checkForPayout(response, ticketUuid)));
    // If another user has logged in, `notifications` has ended by now, so nothing is reported below.
    const response = await this.userRequests.responseFor(request);
    const isDecisionPending = !response || this.handleResponse(response, cashOut);
    if (!isDecisionPending) return recording.unsubscribe();

    const decisions = this.decisionsOn(cashOut, notifications).pipe(finalize(() => recording.unsubscribe()));
    if (!response && !this.useAuthForAutoPrePayout(proposedCashout)) {
      // The response is lost, but no operator has to decide, so the money may already have been paid.
      this.handleDecisions(race(decisions, this.lookUpPayout(ticketUuid)), cashOut);
    } else {
      // If the push connection is dead, no notification reports the payout: look it up after the timeout.
      this.handleDecisions(decisions.pipe(catchError(() => this.lookUpPayout(ticketUuid))), cashOut);
    }
  }

  ticketPrepayoutModalSubscribe(): Observable<PrepayoutModalRequest> {
    return this.offers.asObservable();
  }

  ticketPrepayoutModalHandlerInvoke({ data, ticketUuid }: PrepayoutModalResult): void {
    if (!data?.message || !data.vudoResponseStatus) {
      return this.handleDecisions(this.lookUpPayout(ticketUuid), { ticketUuid, requestUuid: '' });
    }
    this.alertTicket(data.message, data.vudoResponseStatus === 'OK' ? 'success' : 'error');
    this.playedTickets.reloadPlayedTickets();
  }

  loadingSubscribe(): Observable<LoadingRequest> {
    return this.loading.asObservable();
  }

  reloadTiccketSubscribe(): Observable<void> {
    return this.reloads.asObservable();
  }

  getTicketUuidObservable(): Observable<string | null> {
    return this.refusedTicket.asObservable();
  }

  /** Emits notifications until another user logs in, who must not see the result of the cash-out. */
  private notificationsForThisUser(): Observable<UserNotification> {
    const replaced = nextDifferentUser(this.userInfo.iUserInfoData).pipe(tap(() => this.endLoading()));
    return merge(this.notifications.getProcessedNotificationSubject(), this.missedOffers).pipe(
      takeUntil(replaced),
    );
  }

  /** Handles the response to the request. Returns whether a decision is still to come. */
  private handleResponse(
    { data, message, vudoResponseStatus }: VudoResponse<string>,
    { ticketUuid }: CashOut,
  ): boolean {
    const isOk = vudoResponseStatus === 'OK';
    const isDecisionPending = isOk && data !== 'payout';
    if (!isDecisionPending) {
      this.endLoading();
      this.alert(REQUEST_TITLE, message ?? '', isOk ? 'success' : 'error');
      this.playedTickets.reloadPlayedTickets();
      if (data !== 'payout') this.refusedTicket.next(ticketUuid);
      // Another tab may still be waiting for the payout: allow the toast about it in this tab, too.
      if (!isOk) this.hub.ticketAlertHandlerInvoke();
    }
    this.reloads.next();
    return isDecisionPending;
  }

  /**
   * The platform also refuses a ticket that another tab has just cashed out. Returns this as a successful
   * payout.
   */
  private checkForPayout(
    response: VudoResponse<string>,
    ticketUuid: string,
  ): Observable<VudoResponse<string>> {
    if (response.vudoResponseStatus === 'OK') return of(response);
    return this.lookUpPayout(ticketUuid).pipe(
      map(({ body }) => ({ ...response, vudoResponseStatus: 'OK' as const, data: 'payout', message: body })),
      catchError(() => of(response)),
    );
  }

  /** Emits all decisions up to the final one: the approval of a payout is followed by the payout itself. */
  private decisionsOn(cashOut: CashOut, notifications: Observable<UserNotification>): Observable<Decision> {
    const isDecision = (notification: UserNotification) => isDecisionOn(cashOut, notification);
    return waitForDecisions(notifications, isDecision, this.prepayoutTimeoutInMs).pipe(
      takeWhile(({ notificationType }) => notificationType === 'PREPAYMENT_APPROVED', true),
    );
  }

  /** Looks up on the ticket whether it was paid out, and fails if not. Used when no notification has arrived. */
  private lookUpPayout(ticketUuid: string): Observable<Decision> {
    return this.users.getTicketByUuid(ticketUuid).pipe(
      map(({ ITicket }) => {
        if (!ITicket?.prepayment) throw new Error('The ticket is not cashed out');
        return { notificationType: 'PAYOUT', body: this.translate.instant('prepayout.cashed_out') };
      }),
    );
  }

  private handleDecisions(decisions: Observable<Decision>, cashOut: CashOut): void {
    decisions.subscribe({
      next: (decision) => this.handleDecision(decision, cashOut),
      error: () => {
        this.endLoading();
        this.alertTimeout();
        this.playedTickets.reloadPlayedTickets();
      },
    });
  }

  private handleDecision(decision: Decision, cashOut: CashOut): void {
    const { notificationType, body } = decision;
    switch (notificationType) {
      case 'PREPAYMENT_CONFIRM_REQUIRED':
        this.endLoading();
        return this.offer(decision, cashOut);
      case 'PREPAYMENT_APPROVED':
        this.alertTicket(this.translate.instant('prepayout.payout_please_wait'), 'success');
        this.playedTickets.reloadPlayedTickets();
        return this.endLoading();
      case 'PAYOUT':
        this.alertTicket(body, 'success');
        this.playedTickets.reloadPlayedTickets();
        return this.endLoading();
      default:
        this.alertTimeout();
        this.endLoading();
    }
  }

  private offer({ data }: Decision, cashOut?: CashOut): void {
    this.offers.next({
      ticketUuid: data?.['ticketUuid'] ?? cashOut?.ticketUuid ?? '',
      prepaymentUuid: data?.['prepaymentUuid'] ?? cashOut?.requestUuid ?? '',
      proposedPayout: Number(data?.['proposedPayout']),
      requestDeadline: Number(data?.['requestDeadline']),
    });
  }

  private startLoading(): void {
    this.loading.next({ status: true, message: this.translate.instant('global.please_wait') });
  }

  private endLoading(): void {
    this.loading.next({ status: false });
  }

  private alertTimeout(): void {
    this.alertTicket(this.translate.instant('nx_ticket.cashout.timeout'), 'warning');
  }

  private alertTicket(message: string, mark: Mark): void {
    this.alert(this.translate.instant('global.ticket'), message, mark);
  }

  private alert(title: string, message: string, mark: Mark): void {
    this.hub.ticketAlert(title, message, mark, undefined, true);
  }
}

function isDecisionOn(
  { ticketUuid, requestUuid }: CashOut,
  { notificationType, data }: UserNotification,
): boolean {
  const isSameCashOut = data?.['ticketUuid'] === ticketUuid || data?.['prepaymentUuid'] === requestUuid;
  return isSameCashOut && DECISIONS.includes(notificationType);
}
