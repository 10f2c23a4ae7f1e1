import { DOCUMENT, DestroyRef, Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, ReplaySubject, filter, fromEvent, map, merge } from 'rxjs';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { UtilsService } from '../core/device/utils-service';
import { PlatformClock } from '../core/requests/platform-clock';
import { AuthStateService } from '../core/session/auth-state-service';
import { LoginService } from '../core/session/login-service';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { parsePairs } from '../core/settings/structured-parameters';
import { TranslationsService } from '../core/texts/translations-service';
import { isFirstDeposit } from '../core/user/deposit-message';
import { UserInfoService } from '../core/user/user-info-service';
import {
  type AnalyticsRecord,
  Ga4Event,
  type Ga4ProductList,
  type GameEvent,
  SportradarTagEvent,
  isFilteredByName,
  withoutEmptyFields,
} from './analytics-events';
import type { AnalyticsSources, GameStart, PaidTicket } from './analytics-sources';
import { CommerceEvents } from './commerce-events';
import type { EsportMatch, EsportSelection, EsportTicket } from './esport-items';
import { type AnalyticsMatch, type AnalyticsTip, Ga4ListCategory } from './ga4-item';
import { GoogleAnalyticsHelperService } from './google-analytics-helper-service';
import { isExternalLink, withoutTokens } from './outbound-links';

declare global {
  interface Window {
    dataLayer?: unknown[];
  }
}

/**
 * Creates events for the user's actions and sends them to the tag manager's data layer or, in the app, to the
 * device's analytics. Does nothing unless `ga4TagManager` and `enabledAnalyticsEvents` are set.
 */
@Service()
export class GoogleAnalyticsService {
  private readonly document = inject(DOCUMENT);
  private readonly window = this.document.defaultView!;
  private readonly destroyRef = inject(DestroyRef);
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly utils = inject(UtilsService);
  private readonly authState = inject(AuthStateService);
  private readonly login = inject(LoginService);
  private readonly userInfo = inject(UserInfoService);
  private readonly clock = inject(PlatformClock);
  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private readonly matchTracker = inject(GoogleAnalyticsHelperService);

  private readonly enabledEvents = (this.parameters.getIcParameterValue('enabledAnalyticsEvents') || '')
    .split('#')
    .filter(Boolean);
  private readonly isConfigured =
    !!this.settings.properties?.['ga4TagManager'] && this.enabledEvents.length > 0;
  private readonly eventsDispatched = new ReplaySubject<AnalyticsRecord>(1);
  private readonly commerce = new CommerceEvents({
    path: () => this.window.location.pathname,
    language: () => this.translate.getCurrentLang() ?? '',
    currency: () => this.settings.ccyForDisplay ?? '',
    sportName: (code) => this.translations.getSportName(code),
    sportCategories: () => this.parameters.getIcParameterValue('sportradarItemCategory'),
  });
  private depositProviders = new Map<string, string>();

  /** Call it once. It stays subscribed to the sources as long as the app runs. */
  initialize(sources: AnalyticsSources): void {
    if (!this.isConfigured) return;
    this.commerce.initialize(sources);
    this.matchTracker.init();
    this.depositProviders = this.readDepositProviders();

    this.login.authProcessFinishedObservable().subscribe(async () => {
      const user = await this.userInfo.getIUserInfo();
      if (user) this.sendLoginEvent(user.uuid);
    });
    this.reportOutboundLinks();
    sources.deposits?.subscribe(({ amount, depositUuid, paymentChannel }) => {
      if (amount) void this.sendDepositPaymentSuccessfulEvent(amount, depositUuid, paymentChannel);
    });
    sources.bettingLocationClicks?.subscribe((label) => this.sendBettingOfficesEvent(label));
    sources.changedTips?.subscribe((change) => this.send(() => this.commerce.changedTip(change)));
    sources.copiedTickets?.subscribe(() => this.sendAddToCartBulkEvent());
    sources.paidTickets?.subscribe((ticket) => this.sendPurchaseEvent(ticket));
    sources.gameStarts?.subscribe((start) => void this.reportGameStart(start));
    this.matchTracker.getNewMatchesInViewAsObservable().subscribe(({ category, matches }) => {
      if (category === Ga4ListCategory.ESPORT)
        this.sendOddinViewItemListEvent(matches as readonly EsportMatch[], category);
      else this.sendViewItemListEvent(matches as readonly AnalyticsMatch[], category);
    });
    this.matchTracker.getChosenMatches().subscribe(({ match, index, category }) => {
      this.sendSelectItemEvent(match as AnalyticsMatch, index, category);
    });
    this.matchTracker
      .getFilteredLists()
      .subscribe(({ list, sport }) => this.sendProductListingEvent(list, sport));
    const messages = fromEvent<MessageEvent>(this.window, 'message');
    messages.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(({ origin, data }) => {
      const contact = this.parameters.getIcParameterValue('menuLinks.contactLink');
      const trusted = contact && URL.canParse(contact) && new URL(contact).origin === origin;
      if (trusted && data) this.sendCustomEvent(data);
    });
  }

  /**
   * Filters, cleans and sends one event. In a browser it is added to the data layer; `getEventsDispatched`
   * always emits it.
   */
  dispatch(record: AnalyticsRecord): void {
    if (isFilteredByName(record) && !this.isDispatchEnabled(record.event)) return;
    const sent = record instanceof Ga4Event ? withoutEmptyFields(record) : record;
    if (!this.utils.isNative()) {
      this.window.dataLayer ??= [];
      this.window.dataLayer.push(sent);
    }
    this.eventsDispatched.next(sent);
  }

  getEventsDispatched(): Observable<AnalyticsRecord> {
    return this.eventsDispatched.asObservable();
  }

  isDispatchEnabled(eventName: string): boolean {
    return this.isConfigured && this.enabledEvents.includes(eventName);
  }

  sendLoginEvent(userUuid: string): void {
    this.send(() => new Ga4Event('login', 'email', { user_id: userUuid }));
  }

  sendRegistrationWithStepEvent(step: 'step_1' | 'step_2' | 'step_3'): void {
    this.send(() => new Ga4Event('registration', step));
  }

  sendOutboundLinkClickEvent(url: string): void {
    const state = this.authState;
    const tokens = [state.getToken(), state.getRtkn(), state.getUtkn(), state.getCstamp()];
    const target_path = withoutTokens(url, tokens);
    this.send(() => new Ga4Event('outbound_link_click', 'general', { target_path }));
  }

  sendProductListingEvent(list: Ga4ProductList, sport?: string | null): void {
    this.send(() => {
      const name = sport && (this.translations.getSportName(sport) || sport);
      const label = name || String(this.translate.instant('global.all')).toUpperCase();
      return new Ga4Event('filter_applied', list, { label });
    });
  }

  async sendDepositPaymentSuccessfulEvent(
    amount: number,
    depositUuid: string,
    channel: string,
  ): Promise<void> {
    if (!this.isConfigured) return;
    const user = await this.userInfo.getIUserInfo();
    this.send(() => {
      const category = isFirstDeposit(user, this.clock.now()) ? 'first_time' : 'recurring';
      return new Ga4Event('deposit', category, {
        deposit_value: Math.max(Number(amount) || 0, 0).toFixed(2),
        depositUuid,
        paymentChannel: this.depositProviders.get(channel) ?? channel,
      });
    });
  }

  sendDepositPaymentFailedEvent(): void {
    this.send(() => new Ga4Event('deposit', 'failed'));
  }

  sendDownloadEvent(name: string, url: string): void {
    this.send(() => new Ga4Event('download', 'download', { document_name: name, url }));
  }

  sendPhoneEvent(label: string): void {
    this.send(() => new Ga4Event('contact', 'phone', { label }));
  }

  sendEmailEvent(label: string): void {
    this.send(() => new Ga4Event('contact', 'email', { label }));
  }

  sendBettingOfficesEvent(label: string): void {
    this.send(() => new Ga4Event('contact', 'betting offices', { label }));
  }

  sendCasinoGameStartEvent(
    forReal: boolean,
    category: string,
    id: string,
    image: string,
    name: string,
    providerId: string,
    userUuid?: string,
  ): void {
    const game = { id, name, category, image, provider: { id: providerId, game: name } };
    this.send(() => ({
      event: 'casino_initiated',
      play_status: forReal ? 'casino_logged_in' : 'casino_fun',
      user_id: userUuid,
      payload: { casinoEvent: { game } },
    }));
  }

  sendCasinoGameEndEvent(forReal: boolean, name: string, userUuid?: string): void {
    this.send(() => ({
      event: 'casino_exit',
      play_status: forReal ? 'casino_logged_in' : 'casino_fun',
      user_id: userUuid,
      game_name: name,
    }));
  }

  sendVirtualGameStartEvent(record: GameEvent): void {
    this.send(() => record);
  }

  sendVirtualGameExitEvent(record: GameEvent): void {
    this.send(() => record);
  }

  sendCasinoSportRadarRetargetingEvent(payload: unknown): void {
    this.send(() => new SportradarTagEvent('srt.retargeting', payload));
  }

  sendCasinoSportRadarBetslipEvent(payload: unknown): void {
    this.send(() => new SportradarTagEvent('srt.betslip', payload));
  }

  /** Forwards a record of the contact page without changes. */
  sendCustomEvent(data: object): void {
    if (this.isConfigured) this.dispatch(data as AnalyticsRecord);
  }

  sendSelectItemEvent(match: AnalyticsMatch, index: number, category?: string): void {
    this.send(() => this.commerce.selectItem(match, index, category));
  }

  sendViewItemEvent(match: AnalyticsMatch, category: string): void {
    this.send(() => this.commerce.viewItem(match, category));
  }

  sendViewItemListEvent(matches: readonly AnalyticsMatch[], category: string): void {
    this.send(() => this.commerce.viewItemList(matches, category));
  }

  sendAddToCartEvent(
    match: AnalyticsMatch,
    name: string,
    specialValue: string | null,
    odd: number,
    index: number,
    category?: string,
  ): void {
    this.send(() => this.commerce.addToCart(match, tipOf(name, specialValue, odd), index, category));
  }

  sendRemoveFromCartEvent(
    match: AnalyticsMatch,
    name: string,
    specialValue: string | null,
    odd: number,
    category?: string,
  ): void {
    this.send(() => this.commerce.removeFromCart(match, tipOf(name, specialValue, odd), category));
  }

  /** Sends one event for each tip of a copied ticket. */
  sendAddToCartBulkEvent(): void {
    this.send(() => this.commerce.addTicketToCart());
  }

  sendRemoveFromCartBulkEvent(): void {
    this.send(() => this.commerce.removeTicketFromCart());
  }

  sendPurchaseEvent(ticket: PaidTicket): void {
    this.send(() => this.commerce.purchase(ticket));
  }

  sendOddinViewItemListEvent(matches: readonly EsportMatch[], category: string): void {
    this.send(() => this.commerce.viewEsportList(matches, category));
  }

  sendOddinSelectedItemEvent(match: EsportMatch): void {
    this.send(() => this.commerce.selectEsportMatch(match));
  }

  sendOddinAddToCartEvent(selection: EsportSelection, match: EsportMatch | null): void {
    this.send(() => this.commerce.addEsportToCart(selection, match));
  }

  sendOddinRemoveFromCartEvent(selection: EsportSelection, match: EsportMatch | null): void {
    this.send(() => this.commerce.removeEsportFromCart(selection, match));
  }

  sendOddinPurchaseEvent(ticket: EsportTicket): void {
    this.send(() => this.commerce.purchaseEsport(ticket));
  }

  /** An event that can't be created is only logged, so that it doesn't interrupt what the user is doing. */
  private send(build: () => AnalyticsRecord | readonly AnalyticsRecord[]): void {
    if (!this.isConfigured) return;
    try {
      [build()].flat().forEach((record) => this.dispatch(record));
    } catch (error) {
      console.warn('Could not send an analytics event:', error);
    }
  }

  private reportOutboundLinks(): void {
    const ignored = this.parameters.getIcParameterValue('outboundClickEventDomainsToIgnore') ?? '';
    const hosts = ignored.split(',').map((host) => host.trim());
    // The download of the app always counts as an external link, wherever the operator hosts it.
    const app = this.parameters.getIcParameterValue('newVersionUrlAndroid');
    const isExternal = (address: string) =>
      address === app || isExternalLink(address, this.window.location.href, hosts);
    const taps = fromEvent(this.document, 'click').pipe(map(tappedLink));
    merge(taps, this.browser.getOutboundLinkAsObservable())
      .pipe(
        filter((address) => !!address && isExternal(address)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((address) => this.sendOutboundLinkClickEvent(address!));
  }

  private async reportGameStart({ casinoGame, demo }: GameStart): Promise<void> {
    if (casinoGame.type.value !== 'vg') return;
    const user = this.authState.isAuthenticated() ? await this.userInfo.getIUserInfo() : null;
    this.sendVirtualGameStartEvent({
      event: 'virtual_initiated',
      play_status: demo ? 'free_play' : 'logged_in',
      user_id: user?.uuid,
      game_id: casinoGame.gameId,
      game_name: casinoGame.gameName,
      provider: casinoGame.provider,
    });
  }

  private readDepositProviders(): Map<string, string> {
    const text = this.parameters.getIcParameterValue('GA4depositProviderMap')?.replace('\n', '') ?? '';
    return parsePairs(text, '#', ':');
  }
}

/** Returns the address of the link that was clicked, also inside the shadow DOM of Ionic components. */
function tappedLink(event: Event): string | undefined {
  return event.composedPath().find((node) => node instanceof HTMLAnchorElement)?.href;
}

function tipOf(name: string, specialValue: string | null, odd: number): AnalyticsTip {
  return { name, specialValue, odd };
}
