import { Injector, Service, type Type, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, merge } from 'rxjs';
import { LoginHandlerService } from '../account/login/login-handler-service';
import { NotificationService } from '../account/notifications/notification-service';
import { FcmService } from '../account/push-messages/fcm-service';
import { GiftService } from '../account/promotions/gift-service';
import { ResultsNotificationService } from '../account/push-messages/results-notification-service';
import { BalanceLoader } from '../account/user/balance-loader';
import { CasinoPushJackpots } from '../casino/jackpots/casino-push-jackpots';
import { ProvidersService } from '../casino/games/providers-service';
import { GoogleAnalyticsService } from '../analytics/google-analytics-service';
import { PlatformService } from '../core/device/platform-service';
import { VibrationService } from '../core/device/vibration-service';
import { ImageService } from '../core/images/image-service';
import type { ReloadKind } from '../core/push/reload-kind';
import { WebsocketService } from '../core/push/websocket-service';
import { AuthService } from '../core/session/auth-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { LoginService } from '../core/session/login-service';
import { SessionSync } from '../core/session/session-sync';
import { environment } from '../core/settings/environment';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ParametersService } from '../core/settings/parameters-service';
import { loadBundle } from '../core/start/load-bundle';
import { pause } from '../core/start/pause';
import { SiteInfoMessage } from '../core/texts/site-info-message';
import { TranslationsService } from '../core/texts/translations-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { KeroService } from '../live/flash-bets/kero-service';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../offer-data/feeds/od-feed-service';
import { OfferEventsService } from '../offer-data/feeds/offer-events-service';
import { LiveStreamService } from '../offer-data/streams/live-stream-service';
import { SnapOddsService } from '../prematch-screens/snap-odds-service';
import { MetaService } from '../routing/meta-service';
import { TicketHandlerService } from '../tickets/ticket-handler-service';
import { AmlBlockHandler } from './aml-block-handler';
import { AnalyticsSubjects } from './analytics-subjects';
import { ThirdPartyScripts } from './third-party-scripts';
import { BootstrapLobbyService } from './bootstrap-lobby-service';
import { BootstrapToolbarService } from './bootstrap-toolbar-service';
import { registerCachingWorker } from './caching-worker';
import { registerCarousel } from './carousel';
import { prefetchNextPages } from './next-pages';
import { BET_PAGES, OfferLoader } from './offer-loader';
import { setPageAnimation } from './page-animation';
import { type Step, startSteps } from './run-steps';
import { SnapOddsResultHandler } from './snap-odds-result-handler';
import { ToastInfoService } from './toast-info-service';

const TRANSLATIONS_RELOAD_DELAY = 300000;
/** Maximum time in milliseconds to wait for the offer. The user needs their balance and push messages anyway. */
const OFFER_TIMEOUT = 5000;

/**
 * Starts all feeds, services and third-party scripts in a fixed order. Lazy-loaded after the first page is shown. A
 * new feature adds its steps to these lists.
 */
@Service()
export class Feeds {
  private readonly amlBlockHandler = inject(AmlBlockHandler);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly analyticsSubjects = inject(AnalyticsSubjects);
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly balances = inject(BalanceLoader);
  private readonly casino = inject(BootstrapLobbyService);
  private readonly catalogue = inject(BetPickService);
  private readonly fcm = inject(FcmService);
  private readonly flashBets = inject(KeroService);
  private readonly gifts = inject(GiftService);
  private readonly images = inject(ImageService);
  private readonly injector = inject(Injector);
  private readonly jackpots = inject(CasinoPushJackpots);
  private readonly liveStreams = inject(LiveStreamService);
  private readonly login = inject(LoginService);
  private readonly loginHandler = inject(LoginHandlerService);
  private readonly meta = inject(MetaService);
  private readonly notifications = inject(NotificationService);
  private readonly odFeeds = inject(OdFeedService);
  private readonly offer = inject(OfferLoader);
  private readonly offerEvents = inject(OfferEventsService);
  private readonly thirdParties = inject(ThirdPartyScripts);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly platform = inject(PlatformService);
  private readonly providers = inject(ProvidersService);
  private readonly push = inject(WebsocketService);
  private readonly results = inject(ResultsNotificationService);
  private readonly scanResults = inject(SnapOddsResultHandler);
  private readonly scanner = inject(SnapOddsService);
  private readonly sessionSync = inject(SessionSync);
  private readonly siteInfo = inject(SiteInfoMessage);
  private readonly ticketHandler = inject(TicketHandlerService);
  private readonly toasts = inject(ToastInfoService);
  private readonly toolbars = inject(BootstrapToolbarService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private readonly vibration = inject(VibrationService);
  private readonly viewType = inject(ViewTypeService);

  /** Whether the offer was loaded completely on the last reload. */
  private isOfferLoaded = false;

  /**
   * Runs once per start of the application. `offer` is the result of the requests that were already sent for the
   * offer.
   */
  start(offer: Promise<boolean>): void {
    this.reloadOnSessionChange();
    // A remembered session may have been reopened since the start.
    this.parametersService.updateCoParametersOfNewSession();
    startSteps([
      () => this.ticketHandler.init(),
      () => this.odFeeds.init(this.push.getOdFeedMessageReceived()),
      () => this.translations.initializeSeoTags(),
      () => this.translations.initDisclaimerTranslations(),
      () => this.push.setJackpots(this.jackpots),
      () => this.reloadOnConnect(),
      () => this.reload(offer),
      () => this.images.setLogo('mobileDevice'),
      () => this.notifications.initNotifications(),
      () => this.notifications.recalculateUnreadNotification(),
      () => this.results.initMatchMap(this.ticketHandler.getTicketForResNotifications()),
      () => this.parametersService.initParametersUpdate(),
      () => this.casino.init(),
      () => this.siteInfo.init(),
      () => this.toolbars.init(),
      () => this.analytics.initialize(this.analyticsSubjects),
      () => this.flashBets.initialize(),
      () => this.scanner.initialize(this.scanResults),
      () => this.loginHandler.init(),
      () => this.sessionSync.init(),
      () => this.amlBlockHandler.init(),
      () => this.toasts.initToastMessages(),
      () => this.meta.updateMetaTags(),
      () => registerCarousel(),
      () => setPageAnimation(),
      () => environment.production && registerCachingWorker(prefetchNextPages()),
      () => this.showCommercialPopup(),
      () => this.startOnDevice(),
      () => this.push.getReloadSubject().subscribe((kind) => this.reloadSingle(kind)),
    ]);
  }

  /** Reloads everything that depends on the language, the user or the parameters. */
  async reload(offer = this.offer.reload()): Promise<void> {
    const offerLoaded = offer.then((isLoaded) => (this.isOfferLoaded = isLoaded));
    await Promise.race([offerLoaded, pause(OFFER_TIMEOUT)]);
    startSteps([
      () => this.balances.initBalance(),
      () =>
        this.parameters.isIcParameterOn('usePMOfferEvents') &&
        this.offerEvents.initializeLiveEventsConnection(),
      () => this.push.initializeWebSocketConnection(true, true),
      () => this.providers.pollEnabledProviders(),
      () => this.vibration.initVibrationSettings(),
      () => this.pollImages(),
      () => this.notifications.recalculateUnreadNotification(),
      () => this.thirdParties.load(),
      () => this.gifts.initGifts(),
      () => this.casino.reload(),
      () => this.translations.initializePromoTags(),
      () => this.translations.initializePrizeGame(),
      () => this.toolbars.reload(this.translate.getCurrentLang() ?? ''),
      () => this.updateStreamPermission(),
    ]);
  }

  /**
   * Reloads what a push command asks for. Without a kind, reloads everything, as after a break of the push
   * channel.
   */
  reloadSingle(kind: ReloadKind | null): void {
    const byKind: Record<ReloadKind, Step> = {
      RELOAD_IPARAMS: () => this.parametersService.updateIcParams(),
      RELOAD_BET_DATA: () =>
        Promise.all([this.catalogue.initializeBetPick(), this.catalogue.initializeBetPages(BET_PAGES)]),
      RELOAD_IMAGES: () => this.pollImages(),
      RELOAD_PROVIDERS: () => this.casino.reloadProviders(),
      RELOAD_ALL_TRANSLATIONS: () => this.siteInfo.handleReloadTranslations(TRANSLATIONS_RELOAD_DELAY),
    };
    if (kind) return startSteps([byKind[kind]]);
    const updateParameters = () => this.parametersService.updateCoParameters();
    if (this.isOfferLoaded) {
      startSteps([() => this.balances.initBalance(), updateParameters, ...Object.values(byKind)]);
    } else {
      // The last reload failed in part, so repeat it. It includes the other kinds.
      const { RELOAD_IPARAMS, RELOAD_ALL_TRANSLATIONS } = byKind;
      startSteps([updateParameters, RELOAD_IPARAMS, RELOAD_ALL_TRANSLATIONS, () => this.reload()]);
    }
  }

  /** Reloads when a user logs in or out. Earlier logins need no reload, as `start` loads everything. */
  private reloadOnSessionChange(): void {
    this.login.authProcessFinishedObservable().subscribe(() => void this.reload());
    merge(this.auth.getReloadSubject(), this.login.logoutProcessFinishedObservable()).subscribe(() => {
      // Some parameters are set for a single user. After a login, `LoginService` reloads them.
      this.parametersService.updateCoParameters();
      void this.reload();
    });
  }

  private async startOnDevice(): Promise<void> {
    await firstValueFrom(this.platform.ready());
    if (!this.platform.isNative()) return this.fcm.onNotificationsInit();
    await this.loadAndRun(
      async () => (await import('./native-start')).NativeStart,
      (start) => start.run(),
    );
  }

  /** Shows the commercial popup if the operator has images for it. */
  private async showCommercialPopup(): Promise<void> {
    const { ImageWithTranslations } = await firstValueFrom(this.images.getCommercialImages());
    if (!ImageWithTranslations.length) return;
    await this.loadAndRun(
      async () => (await import('bundles/account')).LandingPromoHandlerService,
      (promo) => promo.init(),
    );
  }

  /**
   * Updates of balances, jackpots and feeds are lost while the push channel is disconnected, so they are loaded
   * after every connect.
   */
  private reloadOnConnect(): void {
    this.push.getNotificationHistory().subscribe(() => {
      this.jackpots.catchUp();
      this.odFeeds.reload(this.translate.getCurrentLang() ?? '');
      if (this.authState.isAuthenticated()) this.balances.initBalance();
    });
  }

  /** Downloads a service that many visits never need, and runs it. */
  private async loadAndRun<T>(load: () => Promise<Type<T>>, run: (service: T) => unknown): Promise<void> {
    run(this.injector.get(await firstValueFrom(loadBundle(load))));
  }

  private updateStreamPermission(): void {
    if (this.authState.isAuthenticated()) this.liveStreams.pollIsUserAllowed();
    else this.liveStreams.setIsUserAllowed(false);
  }

  private pollImages(): void {
    const isDesktop = this.viewType.getViewTypeValueForFeature('images') === 'DESKTOP';
    this.images.pollAllImages(isDesktop ? 'D' : 'M', true);
  }
}
