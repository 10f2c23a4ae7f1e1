import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, Subject, defer, of } from 'rxjs';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { escapeHtml } from '../../core/overlays/escape-html';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import { shownCurrency } from '../../core/settings/convert-currency';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { IntegrationFacade } from '../../core/start/integration-facade';
import { UserInfoService } from '../../core/user/user-info-service';
import { BET_BUILDERS, type BetBuilderProvider } from '../../offer-data/filters/bet-builders';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { TicketAuthHelperService } from '../authorisation/ticket-auth-helper-service';
import { ExpressTicket } from '../express/express-ticket';
import { ExpressTicketService } from '../express/express-ticket-service';
import type { ITicket } from '../played/played-ticket';
import { randomUuid } from '../random-uuid';
import { limitOf } from '../slip/slip-parameters';
import { Ticket } from '../slip/ticket';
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
import { UnconfirmedBets } from './unconfirmed-bets';
import { type PayinResponse, Refusal, refusalText } from './pay-in-response';
import { SentBets } from './sent-bets';

export interface PayInOptions {
  readonly freeBet: boolean;
  readonly acceptChanges: boolean;
  readonly isBetBuilder: boolean;
  readonly retryTicketAuthId?: string | number | null;
  readonly giftUuid: string | null;
  readonly provider?: BetBuilderProvider;
}

/** A pay-in in progress. Its response belongs to this draft, even if another one is shown by then. */
interface PayIn {
  readonly processor: TicketProcessor;
  /** The slip of the draft, or the separate ticket of a bet builder. */
  readonly ticket: Ticket;
  readonly uuid: string;
  readonly isBetBuilder: boolean;
  readonly user: string | undefined;
}

/** Converts amounts into the currency that advertising trackers expect. */
const ANALYTICS_WEIGHT = 0.0254;

type WarningTextKey = 'ticket.enter_PayIn_message' | 'global.finishSystem' | 'ticket.maxNumberOfCombination';

/** Pays in the slip or a bet from a bet builder, and reports the result. */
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
  private readonly sentBets = inject(SentBets);
  private readonly unconfirmedBets = inject(UnconfirmedBets);
  private readonly authorisation = inject(TicketAuthHelperService);
  private readonly hub = inject(TicketHelperService);
  private readonly userInfo = inject(UserInfoService);
  private readonly expressTickets = inject(ExpressTicketService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly parameters = inject(ParameterUtils);
  private readonly integration = inject(IntegrationFacade);
  private readonly translate = inject(TranslateService);
  private readonly currencyFormat = inject(CurrencyFormatPipe);

  /** Replaces the uuid of the slip for bets from a bet builder, so that the same bet gets the same uuid again. */
  private readonly builderUuid = randomUuid();

  saveTicket(options: PayInOptions): void {
    if (this.drafts.saveTicketInProgress) return;
    const { isBetBuilder, provider, retryTicketAuthId } = options;
    const slip = this.drafts.processor.getTicket();
    const ticket = isBetBuilder ? this.createBuilderTicket(slip) : slip;
    slip.betBuilder = null;
    if (!isBetBuilder && !options.giftUuid) this.clearGiftStake();
    if (!this.isComplete(ticket)) return;
    const maxCombinations = limitOf(this.parameters, 'BET_MAX_BROJ_KOMBINACIJA');
    if ((ticket.noOfCombinations ?? 0) > maxCombinations) {
      return this.warn('ticket.maxNumberOfCombination', { maxNumberOfCombination: maxCombinations });
    }

    ticket.giftUuid = ticket.noOfCombinations === 1 ? (options.giftUuid ?? ticket.giftUuid ?? null) : null;
    const content = isBetBuilder ? ticket.getBetBuilderJson(provider) : ticket.getJson();
    const payIn = this.begin(ticket, isBetBuilder, content);
    const field = isBetBuilder ? BET_BUILDERS[provider ?? 'exefeed'].field : 'tjson';
    const form = {
      [field]: JSON.stringify({ ...content, uuid: payIn.uuid }),
      c: options.acceptChanges,
      freeBet: options.freeBet,
      expressTicketEnable: false,
      retryTicketAuthId,
    };
    if (isBetBuilder) this.startLoading();
    const request = defer(() => {
      this.sentBets.add(payIn.uuid, isBetBuilder);
      return this.api.postForm<PayinResponse>('/saveTicketForUser.json', form, { form: 'uri' });
    });
    this.send(request, payIn, () => this.findAfterFailure(payIn));
  }

  saveExpressTicket(): void {
    const ticket = this.drafts.processor.getTicket();
    if (this.drafts.saveTicketInProgress || !this.isComplete(ticket)) return;
    // A copied ticket still has the gift that it was paid with.
    ticket.giftUuid = null;
    const content = ticket.getJson();
    const payIn = this.begin(ticket, false, ['express', content]);
    const tjson = JSON.stringify({ ...content, uuid: payIn.uuid });
    const form = { tjson, c: true, freeBet: false, expressTicketEnable: true };
    const request = this.api.postForm<PayinResponse>('/saveTicketAsyncBet.json', form, { form: 'standard' });
    this.send(request, payIn, () => {
      this.drafts.endPayIn();
      if (!this.hasUserChanged(payIn)) this.unconfirmedBets.showUnknownResultWarning();
    });
  }

  formatExpressTicketDate(time: number): string {
    return expressTicketDate(time);
  }

  /**
   * Clears a stake that came from a gift, because the gift can't pay it any more: the slip is a system now, or
   * another slip has used the gift. Otherwise the user's own money would be charged. Keeps the stake if the bet was
   * already sent and its result is unknown, because it must be sent again with the same gift.
   */
  clearGiftStake(): void {
    const { processor } = this.drafts;
    const slip = processor.getTicket();
    const isUnconfirmed = this.sentBets.unconfirmed().some(({ uuid }) => this.sentBets.isOnSlip(slip, uuid));
    if (!slip.giftUuid || isUnconfirmed) return;
    slip.payin = null;
    processor.calculateNumberOfCombinations();
  }

  /** Returns a separate ticket for a bet from a bet builder. The slip stays as it is. */
  private createBuilderTicket({ betBuilder }: Ticket): Ticket {
    const ticket = new Ticket(betBuilder?.payin ?? null, Date.now());
    // After a restart, a bet whose result is unknown must get the same uuid again, because it may have been
    // accepted.
    const unconfirmedBet = this.sentBets.unconfirmed().findLast((bet) => bet.isBetBuilder);
    return Object.assign(ticket, { betBuilder, uuid: unconfirmedBet?.uuid ?? this.builderUuid });
  }

  private isComplete({ payin, systems, betBuilder }: Ticket): boolean {
    // Another tab may have cleared the slip just now.
    if (!systems.size && !betBuilder) return false;
    const isSystemOpen = [...systems.values()].some(({ id, hits }) => id === POOL || !hits.length);
    if (!payin) this.warn('ticket.enter_PayIn_message');
    else if (isSystemOpen) this.warn('global.finishSystem');
    return !!payin && !isSystemOpen;
  }

  /** Locks all slips, and gives the ticket the uuid of this bet. */
  private begin(ticket: Ticket, isBetBuilder: boolean, content: unknown): PayIn {
    const { processor } = this.drafts;
    const uuid = this.sentBets.uuidOf(ticket.uuid, content);
    ticket.uuid = uuid;
    this.drafts.beginPayIn(uuid);
    processor.publishRemoveTipInfo(false);
    this.hub.setTicketUuidInProcessing(uuid);
    return { processor, ticket, uuid, isBetBuilder, user: this.userInfo.iUserInfoData.value?.uuid };
  }

  /**
   * `navigator.onLine` can be wrong: if it says offline, sends the bet anyway once the platform has responded.
   */
  private send(request: Observable<PayinResponse>, payIn: PayIn, onLost: () => void): void {
    const isReachable = navigator.onLine ? of(true) : this.unconfirmedBets.isPlatformReachable(payIn.uuid);
    isReachable.subscribe((isOnline) => {
      // If another user has logged in during the check, they would pay for this bet.
      if (this.hasUserChanged(payIn)) return this.end(payIn);
      if (!isOnline) {
        this.end(payIn);
        return this.unconfirmedBets.showOfflineWarning();
      }
      request.pipe(requireField('payInResponse')).subscribe({
        next: (response) => this.handleResponse(response, payIn),
        error: onLost,
      });
    });
  }

  private end({ processor, uuid, isBetBuilder }: PayIn): void {
    this.drafts.endPayIn();
    this.hub.setTicketUuidInProcessing(uuid);
    if (isBetBuilder) this.loading.next({ status: false });
    else this.drafts.keepLastTicket(processor);
  }

  private handleResponse(response: PayinResponse, payIn: PayIn): void {
    const { processor, ticket, uuid, isBetBuilder } = payIn;
    if (!isBetBuilder) processor.clearMessages();
    this.end(payIn);
    if (this.hasUserChanged(payIn)) return;

    const outcome = response.payInResponse.toUpperCase();
    if (outcome === 'ACCEPTED') {
      this.handleAccepted(response, payIn);
    } else if (outcome === 'AUTHORIZATION_REQUIRED') {
      this.paid.next({ ...ticket });
      this.authorisation.handleAuthorizationRequired(uuid, isBetBuilder);
      this.menus.next({ menuId: 'ticketMenu', type: 'close' });
    } else {
      this.handleRefusal(response, payIn);
    }
  }

  private handleAccepted(response: PayinResponse, { processor, ticket, uuid, isBetBuilder }: PayIn): void {
    this.analytics.next(analyticsOf(ticket));
    if (!isBetBuilder) this.drafts.newTicket(processor);
    this.sentBets.markResolved(uuid);
    if (response.expressTicket) {
      this.clearReferral.next();
      return void this.confirmExpressTicket(response, ticket);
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
    this.hub.ticketAlert(
      this.title(),
      response.message ?? '',
      'success',
      buttons,
      undefined,
      response.ticket,
    );
    this.accepted.next({ currentTicketUuid: uuid });
    this.clearReferral.next();
  }

  private async expressRecord(played: ITicket | null | undefined, slip: Ticket): Promise<ExpressTicket> {
    const matches = slip.getMatchesAsArray();
    const kickOffs = matches.map(({ kickOffTime }) => kickOffTime ?? Infinity);
    const withLive = this.parameters.isIcParameterOn('enableExpressTicketWithLiveTip');
    const runningIds = withLive ? this.live.getLiveHeadersRunning().map(({ id }) => id) : [];
    const liveIds = matches.flatMap(({ id }) => (id != null && runningIds.includes(id) ? [id] : []));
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

  private async confirmExpressTicket(
    { message, messageParams, ticket: played }: PayinResponse,
    slip: Ticket,
  ): Promise<void> {
    this.expressTickets.addAndSaveExpressTicket(await this.expressRecord(played, slip));
    const company = this.parameters.getIcParameterValue('company');
    const validUntil = expressTicketDate(messageParams?.[0]);
    this.menus.next({ menuId: 'ticketMenu', type: 'close' });
    this.hub.expressTicketAlert(
      this.translate.instant('xpress_ticket.confirm_title'),
      this.translate.instant('xpress_ticket.confirm_message', { company }) + validUntil,
      this.translate.instant('xpress_ticket.confirm_code'),
      message?.split('#')[0] ?? '',
      this.translate.instant('xpress_ticket.confirm_info'),
    );
  }

  private handleRefusal(response: PayinResponse, { processor, uuid, isBetBuilder }: PayIn): void {
    this.sentBets.markRefused(uuid);
    const refusals = Object.entries(response.transactionErrorMessages ?? {}).flatMap(([code, messages]) =>
      messages.map((message) => ({ code: Number(code), message })),
    );
    if (!isBetBuilder && this.addRefusalsToMatches(refusals, processor)) return;
    if (isBetBuilder && refusals.length) {
      const text = refusals.map(({ message }) => `<div>${message.message}</div>`).join('');
      this.hub.ticketAlert(this.title(), text, 'error');
    } else {
      this.showRefusal(response, processor);
    }
  }

  /** Adds each refusal to its match. Returns `false` if none of these matches is on the slip. */
  private addRefusalsToMatches(
    refusals: readonly { readonly code: number; readonly message: MatchMessage }[],
    processor: TicketProcessor,
  ): boolean {
    for (const { code, message } of refusals) processor.addMessage(code, message);
    const ticket = processor.getTicket();
    const first = ticket.getMatchesAsArray().find(({ messages }) => messages.length);
    if (!first) return false;
    // The messages are shown only on this draft.
    this.drafts.changeActiveTicket(this.drafts.all.indexOf(processor));
    this.refusedMatch.next(first.code);
    this.messagesChanged.next(ticket);
    this.hub.setTicketUuidInProcessing(null);
    return true;
  }

  private showRefusal(response: PayinResponse, processor: TicketProcessor): void {
    const ccy = this.parameters.getParameterValue<string>('B_VALUTA');
    const text = refusalText(response, {
      teamsOf: (matchCode) => {
        const match = processor.getMatchFromTicket(matchCode);
        return match && `${escapeHtml(match.home)} - ${escapeHtml(match.away)}`;
      },
      money: (amount) => this.currencyFormat.transform(amount),
      currency: ccy && shownCurrency(ccy),
    });
    const deposit = {
      text: this.translate.instant('profile.button.deposit.payin'),
      handler: () => {
        this.menus.next({ menuId: 'ticketMenu', type: 'close' });
        this.navigation.next({ route: '/', type: 'bank-payin' });
      },
    };
    const canDeposit = response.messageCode === Refusal.NO_MONEY && !this.integration.integrationSnapshot();
    this.hub.ticketAlert(this.title(), text, 'error', canDeposit ? [deposit] : undefined);
  }

  /** The platform may have accepted the ticket although the request failed, so look it up by its uuid. */
  private findAfterFailure(payIn: PayIn): void {
    const { uuid, isBetBuilder } = payIn;
    this.unconfirmedBets.lookUp(uuid).subscribe({
      next: (found) => {
        this.end(payIn);
        if (this.hasUserChanged(payIn)) return;
        if (found) this.unconfirmedBets.reportFoundTicket(found, uuid);
        else this.authorisation.getAndProcessTicketAuthByUuid(uuid, isBetBuilder);
      },
      error: () => {
        this.end(payIn);
        if (!this.hasUserChanged(payIn)) this.unconfirmedBets.showUnknownResultWarning();
      },
    });
  }

  /**
   * Whether the user who sent the bet is no longer logged in. They get the result when they are back; another
   * user must not see it.
   */
  private hasUserChanged({ user }: PayIn): boolean {
    return !!user && this.userInfo.iUserInfoData.value?.uuid !== user;
  }

  private startLoading(): void {
    this.loading.next({ status: true, message: this.translate.instant('global.please_wait') });
  }

  private title(): string {
    return this.translate.instant('global.ticket');
  }

  private warn(key: WarningTextKey, parameters?: object): void {
    this.hub.ticketAlert(this.title(), this.translate.instant(key, parameters), 'warning');
  }
}

function analyticsOf(ticket: Ticket): TicketAnalyticsEvent {
  return {
    ticketType: kindOf(ticket),
    finalCalculatedBet: ticket.maxOdd,
    numberOfGames: ticket.getMatchesAsArray().length,
    weightedTicketPayment: ANALYTICS_WEIGHT * (ticket.payin ?? 0),
    weightedTicketWinAmount: ANALYTICS_WEIGHT * (ticket.maxWin ?? 0),
    uniqueTicketId: ticket.uuid,
  };
}

function kindOf(ticket: Ticket): TicketKind {
  if (ticket.systemSelected) return TicketKind.SYSTEM;
  return ticket.getMatchesAsArray().length > 1 ? TicketKind.COMBO : TicketKind.SINGLE;
}
