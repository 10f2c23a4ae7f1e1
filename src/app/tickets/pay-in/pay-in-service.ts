import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, Subject, map, merge, throwIfEmpty } from 'rxjs';
import { NotificationService } from '../../account/notifications/notification-service';
import { UserService } from '../../account/user/user-service';
import { TicketHelperService } from '../../core/hubs/ticket-alerts';
import { plainText } from '../../core/overlays/plain-text';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { WebsocketService } from '../../core/push/websocket-service';
import { VudoApi } from '../../core/requests/vudo-api';
import { answerOrNull } from '../../core/session/answer-of';
import { AuthStateService } from '../../core/session/auth-state-service';
import { LoginService } from '../../core/session/login-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { IntegrationFacade } from '../../core/start/integration-facade';
import { UserInfoService } from '../../core/user/user-info-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { isDenial } from '../authorisation/authorisation-outcome';
import { TicketAuthHelperService } from '../authorisation/ticket-auth-helper-service';
import { ExpressTicket } from '../express/express-ticket';
import { ExpressTicketService } from '../express/express-ticket-service';
import type { ITicket } from '../played/played-ticket';
import { randomUuid } from '../random-uuid';
import { limitOf } from '../slip/slip-parameters';
import type { Ticket } from '../slip/ticket';
import type { MatchMessage } from '../slip/ticket-match';
import type { TicketProcessor } from '../slip/ticket-processor';
import { POOL } from '../slip/ticket-system';
import { TicketDrafts } from '../ticket-drafts';
import {
  type LoadingRequest,
  type MenuCommand,
  type NavigationCommand,
  type TicketAnalyticsEvent,
  TicketKind,
} from '../ticket-events';
import { expressTicketDate } from './express-ticket-date';
import { type PayinResponse, Refusal, refusalText } from './pay-in-answer';
import { UnsettledPayIns } from './unsettled-pay-ins';

export interface PayInOptions {
  readonly freeBet: boolean;
  readonly acceptChanges: boolean;
  readonly isBetBuilder: boolean;
  readonly retryTicketAuthId?: string | number | null;
  readonly giftUuid: string | null;
  readonly provider?: 'exefeed' | 'betgenius';
}

/** A slip on its way: whatever comes back is about this draft, also when another one is shown by then. */
interface PayIn {
  readonly processor: TicketProcessor;
  readonly uuid: string;
  readonly isBetBuilder: boolean;
  /** The device said so when the slip was to go out. */
  readonly isOffline: boolean;
}

/** Advertising is told amounts in a currency of its own. */
const ANALYTICS_WEIGHT = 0.0254;

type Incomplete = 'ticket.enter_PayIn_message' | 'global.finishSystem' | 'ticket.maxNumberOfCombination';

const UNCERTAIN = ['nx_ticket.authorization.timeout', 'warning'] as const;
const OFFLINE = ['ticket.offline', 'warning'] as const;

const REFUSED = 6;

/** How a ticket that was found again is told, by the state in which it is shown. */
const FOUND = {
  0: ['ticket.successfully_saved', 'success'],
  [REFUSED]: ['user-notification-bet-positive-5', 'error'],
} as const;

type Outcome = typeof UNCERTAIN | typeof OFFLINE | (typeof FOUND)[keyof typeof FOUND];

/** Pays the slip in and finds out what became of it, whatever happens on the way. */
@Service()
export class PayInService {
  readonly loading = new Subject<LoadingRequest>();
  readonly menus = new Subject<MenuCommand>();
  readonly navigation = new Subject<NavigationCommand>();
  readonly accepted = new Subject<{ readonly currentTicketUuid: string }>();
  /** The slip's fields as they were paid in. */
  readonly paid = new Subject<Partial<Ticket>>();
  readonly refusedMatch = new Subject<number>();
  readonly messagesChanged = new BehaviorSubject<Ticket | null>(null);
  readonly analytics = new Subject<TicketAnalyticsEvent>();
  readonly back = new Subject<'back'>();
  readonly clearReferral = new Subject<void>();

  private readonly api = inject(VudoApi);
  private readonly drafts = inject(TicketDrafts);
  private readonly unsettled = inject(UnsettledPayIns);
  private readonly authorisation = inject(TicketAuthHelperService);
  private readonly hub = inject(TicketHelperService);
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private readonly authState = inject(AuthStateService);
  private readonly expressTickets = inject(ExpressTicketService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly parameters = inject(ParameterUtils);
  private readonly integration = inject(IntegrationFacade);
  private readonly translate = inject(TranslateService);
  private readonly currencyFormat = inject(CurrencyFormatPipe);

  constructor() {
    this.authorisation.getSettledObservable().subscribe((uuid) => this.unsettled.settle(uuid));
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .subscribe((notification) => {
        const uuid = notification.data?.['ticketUuid'];
        if (notification.notificationType === 'BET') this.settleLate(uuid);
        else if (isDenial(notification)) this.unsettled.settle(uuid);
      });
    void this.findUnsettled();
    merge(
      inject(LoginService).authProcessFinishedObservable(),
      inject(WebsocketService).getNotificationHistory(),
    ).subscribe(() => void this.findUnsettled());
  }

  saveTicket(options: PayInOptions): void {
    const { processor } = this.drafts;
    const ticket = processor.getTicket();
    if (this.drafts.saveTicketInProgress || !this.isComplete(processor)) return;
    const most = limitOf(this.parameters, 'BET_MAX_BROJ_KOMBINACIJA');
    if ((ticket.noOfCombinations ?? 0) > most) {
      return this.warn('ticket.maxNumberOfCombination', { maxNumberOfCombination: most });
    }

    const { isBetBuilder, provider, retryTicketAuthId } = options;
    const payIn = this.begin(processor, isBetBuilder);
    ticket.giftUuid = ticket.noOfCombinations === 1 ? options.giftUuid : null;
    const content = JSON.stringify(isBetBuilder ? ticket.getBetBuilderJson(provider) : ticket.getJson());
    if (!isBetBuilder) ticket.betBuilder = null;
    const form = {
      [isBetBuilder ? (provider === 'betgenius' ? 'bgm' : 'bbt') : 'tjson']: content,
      c: options.acceptChanges,
      freeBet: options.freeBet,
      expressTicketEnable: false,
      retryTicketAuthId,
    };
    if (isBetBuilder) this.startLoading();
    this.api
      .postForm<PayinResponse>('/saveTicketForUser.json', form, { form: 'uri' })
      .pipe(throwIfEmpty())
      .subscribe({
        next: (answer) => this.handleAnswer(answer, payIn),
        error: () => this.findAfterFailure(payIn),
      });
  }

  saveExpressTicket(): void {
    const { processor } = this.drafts;
    if (this.drafts.saveTicketInProgress || !this.isComplete(processor)) return;
    const payIn = this.begin(processor, false);
    const ticket = processor.getTicket();
    // A copied ticket brings along the gift that it was paid with.
    ticket.giftUuid = null;
    const tjson = JSON.stringify(ticket.getJson());
    const form = { tjson, c: true, freeBet: false, expressTicketEnable: true };
    this.api
      .postForm<PayinResponse>('/saveTicketAsyncBet.json', form, { form: 'standard' })
      .pipe(throwIfEmpty())
      .subscribe({
        next: (answer) => this.handleAnswer(answer, payIn),
        error: () => {
          this.end();
          this.alert(...(payIn.isOffline ? OFFLINE : UNCERTAIN));
        },
      });
  }

  formatExpressTicketDate(time: number): string {
    return expressTicketDate(time);
  }

  private isComplete(processor: TicketProcessor): boolean {
    const { payin, systems } = processor.getTicket();
    if (!payin) this.warn('ticket.enter_PayIn_message');
    else if (systems.has(POOL) || processor.hasEmptyHits()) this.warn('global.finishSystem');
    else return true;
    return false;
  }

  private begin(processor: TicketProcessor, isBetBuilder: boolean): PayIn {
    this.drafts.isPayinAllowed = false;
    this.drafts.saveTicketInProgress = true;
    processor.publishRemoveTipInfo(false);
    const uuid = (!isBetBuilder && this.unsettled.uuidOf(processor)) || randomUuid();
    processor.getTicket().uuid = uuid;
    processor.saveTicketToStorage();
    this.drafts.notePayIn(uuid, processor);
    this.hub.setTicketUuidInProcessing(uuid);
    if (!isBetBuilder) this.unsettled.add(processor, uuid);
    return { processor, uuid, isBetBuilder, isOffline: !navigator.onLine };
  }

  private end(): void {
    this.drafts.isPayinAllowed = true;
    this.drafts.saveTicketInProgress = false;
  }

  private handleAnswer(answer: PayinResponse | null, payIn: PayIn): void {
    if (!answer) return this.findAfterFailure(payIn);
    const { processor, uuid, isBetBuilder } = payIn;
    if (isBetBuilder) this.loading.next({ status: false });
    processor.clearMessages();
    this.hub.setTicketUuidInProcessing(uuid);
    if (!isBetBuilder) this.drafts.keepLastTicket(processor);

    switch (answer.payInResponse?.toUpperCase()) {
      case 'ACCEPTED':
        this.unsettled.settle(uuid);
        return this.handleAccepted(answer, payIn);
      case 'AUTHORIZATION_REQUIRED':
        this.paid.next({ ...processor.getTicket() });
        this.end();
        this.authorisation.handleAuthorizationRequired(uuid, isBetBuilder);
        return this.menus.next({ menuId: 'ticketMenu', type: 'close' });
    }
    this.unsettled.settle(uuid);
    this.end();
    const refusals = Object.entries(answer.transactionErrorMessages ?? {}).flatMap(([code, messages]) =>
      messages.map((message) => ({ code: Number(code), message })),
    );
    if (isBetBuilder && refusals.length) {
      const text = refusals.map(({ message }) => `<div>${message.message}</div>`).join('');
      this.hub.ticketAlert(this.title(), text, 'error');
    } else if (!this.fileRefusals(refusals, processor)) this.handleRefusal(answer, payIn);
  }

  private handleAccepted(answer: PayinResponse, payIn: PayIn): void {
    const { processor, uuid, isBetBuilder } = payIn;
    const ticket = processor.getTicket();
    const matches = ticket.getMatchesAsArray();
    this.drafts.isPayinAllowed = true;
    this.analytics.next({
      ticketType: ticket.systemSelected
        ? TicketKind.SYSTEM
        : matches.length > 1
          ? TicketKind.COMBO
          : TicketKind.SINGLE,
      finalCalculatedBet: ticket.maxOdd,
      numberOfGames: matches.length,
      weightedTicketPayment: ANALYTICS_WEIGHT * (ticket.payin ?? 0),
      weightedTicketWinAmount: ANALYTICS_WEIGHT * (ticket.maxWin ?? 0),
      uniqueTicketId: ticket.uuid,
    });
    if (answer.expressTicket) {
      const record = this.expressRecord(answer.ticket, ticket);
      this.drafts.newTicket(processor);
      this.clearReferral.next();
      void record.then((express) => this.confirmExpressTicket(answer, express)).finally(() => this.end());
      return;
    }

    this.paid.next({ ...ticket });
    this.authorisation.sendAuthTicketConfirmed(uuid);
    this.menus.next({ menuId: 'ticketMenu', type: 'close' });
    const copy = {
      text: this.translate.instant('ticket_status.copy'),
      handler: () => {
        this.drafts.copyTicketFromLast();
        this.menus.next({ menuId: 'ticketMenu', type: 'toggle' });
      },
    };
    const buttons = [{ text: 'OK', handler: () => this.back.next('back') }, ...(isBetBuilder ? [] : [copy])];
    this.hub.ticketAlert(this.title(), answer.message ?? '', 'success', buttons, undefined, answer.ticket);
    this.accepted.next({ currentTicketUuid: uuid });
    this.clearReferral.next();
    this.end();
  }

  /** Reads the slip at once: it is emptied while the user is looked up. */
  private async expressRecord(played: ITicket | null | undefined, slip: Ticket): Promise<ExpressTicket> {
    const matches = slip.getMatchesAsArray();
    const kickOffs = matches.map(({ kickOffTime }) => kickOffTime ?? Infinity);
    const running = this.parameters.isIcParameterOn('enableExpressTicketWithLiveTip')
      ? new Set(this.live.getLiveHeadersRunning().map(({ id }) => id))
      : null;
    const liveIds = matches.flatMap(({ id }) => (id != null && running?.has(id) ? [id] : []));
    const user = await this.userInfo.getIUserInfo().catch(() => null);
    return new ExpressTicket(
      played?.code ?? '',
      played?.uuid ?? '',
      new Date(),
      Math.min(...kickOffs),
      user?.uuid ?? 'anonymous',
      liveIds,
    );
  }

  private confirmExpressTicket({ message, messageParams }: PayinResponse, record: ExpressTicket): void {
    this.expressTickets.addAndSaveExpressTicket(record);
    const company = this.parameters.getIcParameterValue('company');
    const validUntil = expressTicketDate(Number(messageParams?.[0]));
    this.menus.next({ menuId: 'ticketMenu', type: 'close' });
    this.hub.expressTicketAlert(
      this.translate.instant('xpress_ticket.confirm_title'),
      this.translate.instant('xpress_ticket.confirm_message', { company }) + validUntil,
      this.translate.instant('xpress_ticket.confirm_code'),
      message?.split('#')[0] ?? '',
      this.translate.instant('xpress_ticket.confirm_info'),
    );
  }

  /** Puts each beside its match; false when none of them has one on the slip. */
  private fileRefusals(
    refusals: readonly { readonly code: number; readonly message: MatchMessage }[],
    processor: TicketProcessor,
  ): boolean {
    for (const { code, message } of refusals) processor.addMessage(code, message);
    const ticket = processor.getTicket();
    const first = ticket.getMatchesAsArray().find(({ messages }) => messages.length);
    if (!first) return false;
    // They are told nowhere else.
    this.drafts.changeActiveTicket(this.drafts.all.indexOf(processor));
    this.refusedMatch.next(first.code);
    this.messagesChanged.next(ticket);
    this.hub.setTicketUuidInProcessing(null);
    return true;
  }

  private handleRefusal(answer: PayinResponse, { processor }: PayIn): void {
    const ccy = this.parameters.getParameterValue<string>('B_VALUTA');
    const text = refusalText(answer, {
      teamsOf: (matchCode) => {
        const match = processor.getMatchFromTicket(matchCode);
        return match && `${plainText(match.home)} - ${plainText(match.away)}`;
      },
      money: (amount) => this.currencyFormat.transform(amount),
      currency: ccy === 'din' ? 'RSD' : ccy,
    });
    const deposit = {
      text: this.translate.instant('profile.button.deposit.payin'),
      handler: () => {
        this.menus.next({ menuId: 'ticketMenu', type: 'close' });
        this.navigation.next({ route: '/', type: 'bank-payin' });
      },
    };
    const canDeposit = answer.messageCode === Refusal.NO_MONEY && !this.integration.integrationSnapshot();
    this.hub.ticketAlert(this.title(), text, 'error', canDeposit ? [deposit] : undefined);
  }

  /** The platform may have taken the ticket all the same: ask for it by its uuid. */
  private findAfterFailure(payIn: PayIn): void {
    const { uuid, isBetBuilder } = payIn;
    const ended = () => {
      if (isBetBuilder) this.loading.next({ status: false });
      else this.drafts.keepLastTicket(payIn.processor);
      this.end();
      this.hub.setTicketUuidInProcessing(uuid);
    };
    this.lookUp(uuid).subscribe({
      next: (found) => {
        ended();
        if (found) this.tellFound(found.pTicketStatusSort, uuid);
        else this.authorisation.getAndProcessTicketAuthByUuid(uuid, isBetBuilder);
      },
      error: () => {
        ended();
        this.alert(...(payIn.isOffline ? OFFLINE : UNCERTAIN));
      },
    });
  }

  private lookUp(uuid: string): Observable<ITicket | null> {
    return this.users.getTicketByUuid(uuid).pipe(
      throwIfEmpty(),
      map((answer) => (answer?.ITicket?.code ? answer.ITicket : null)),
    );
  }

  private tellFound(state: ITicket['pTicketStatusSort'], uuid: string): void {
    this.unsettled.settle(uuid);
    // At once: until the alert stands, the slip could be played again as another ticket.
    if (state !== REFUSED) this.drafts.endPaidTicket(uuid);
    this.alert(...(state === 0 || state === REFUSED ? FOUND[state] : UNCERTAIN));
  }

  /** After a restart, a new login or a break of the push channel a slip may stand here whose ticket is taken. */
  private async findUnsettled(): Promise<void> {
    await this.unsettled.whenLoaded();
    for (const processor of this.drafts.all) {
      await processor.whenStoreRead();
      const uuid = this.unsettled.uuidOf(processor);
      if (!uuid || this.isFollowed(uuid) || !this.authState.isAuthenticated()) continue;
      const found = await answerOrNull(this.lookUp(uuid));
      if (!found || this.unsettled.uuidOf(processor) !== uuid || this.isFollowed(uuid)) continue;
      processor.getTicket().uuid = uuid;
      this.drafts.notePayIn(uuid, processor);
      this.hub.setTicketUuidInProcessing(uuid);
      // By now it may be won or lost.
      this.tellFound(found.pTicketStatusSort === REFUSED ? REFUSED : 0, uuid);
    }
  }

  /** The platform took a ticket after everybody had stopped waiting for it. */
  private settleLate(uuid: string | undefined): void {
    if (!uuid || this.isFollowed(uuid) || !this.unsettled.has(uuid)) return;
    const processor = this.drafts.all.find((draft) => this.unsettled.uuidOf(draft) === uuid);
    this.unsettled.settle(uuid);
    if (processor) this.drafts.newTicket(processor);
  }

  /** Somebody waits for this ticket, and will tell what became of it. */
  private isFollowed(uuid: string): boolean {
    return this.drafts.saveTicketInProgress || this.authorisation.isWaitingFor(uuid);
  }

  private startLoading(): void {
    this.loading.next({ status: true, message: this.translate.instant('global.please_wait') });
  }

  private title(): string {
    return this.translate.instant('global.ticket');
  }

  private warn(key: Incomplete, parameters?: object): void {
    this.hub.ticketAlert(this.title(), this.translate.instant(key, parameters), 'warning');
  }

  private alert(...[key, mark]: Outcome): void {
    this.hub.ticketAlert(this.title(), this.translate.instant(key), mark);
  }
}
