import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { filter, first, of } from 'rxjs';
import { LoginHandlerService } from '../account/login/login-handler-service';
import { NotificationService } from '../account/notifications/notification-service';
import { GiftService } from '../account/promotions/gift-service';
import { CasinoPushJackpots } from '../casino/casino-push-jackpots';
import { GameplayService } from '../casino/gameplay-service';
import { ProvidersService } from '../casino/providers-service';
import { AppsFlyerService } from '../core/analytics/apps-flyer-service';
import { FirebaseAnalyticsService } from '../core/analytics/firebase-analytics-service';
import { GoogleAnalyticsService } from '../core/analytics/google-analytics-service';
import { PlatformService } from '../core/device/platform-service';
import { StatusBarService } from '../core/device/status-bar-service';
import { VibrationService } from '../core/device/vibration-service';
import { ImageService } from '../core/images/image-service';
import type { ReloadKind } from '../core/push/reload-kind';
import { WebsocketService } from '../core/push/websocket-service';
import { ScriptLoaderService } from '../core/scripts/script-loader-service';
import { LoginService } from '../core/session/login-service';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ParametersService } from '../core/settings/parameters-service';
import { SiteInfoMessage } from '../core/texts/site-info-message';
import { TranslationsService } from '../core/texts/translations-service';
import { UserInfoService } from '../core/user/user-info-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../offer-data/favourites/favorite-service';
import { SnapOddsService } from '../prematch-screens/snap-odds-service';
import { AmlService } from '../registration/aml/aml-service';
import { MetaService } from '../routing/meta-service';
import { LiveTicketBuilderService } from '../tickets/live-ticket-builder-service';
import { BalanceSeeding } from './balance-seeding';
import { BootstrapLobbyService } from './bootstrap-lobby-service';
import { BootstrapToolbarService } from './bootstrap-toolbar-service';
import { ConsentAnswer } from './consent-answer';
import { HomeNavigation } from './home-navigation';
import { type Step, runInTurn, startSteps } from './run-steps';
import { SnapOddsResultHandler } from './snap-odds-result-handler';
import { ToastInfoService } from './toast-info-service';

/** The layouts of the bet pages are the same for every device. */
const BET_PAGES = 'mob';
const TRANSLATIONS_RELOAD_DELAY = 300000;

/**
 * Every feed, service and outside script of the application in the one order in which they start.
 * Downloaded while the language file is on its way; a new subject adds its steps to these lists.
 */
@Service()
export class Feeds {
  private readonly aml = inject(AmlService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly appsFlyer = inject(AppsFlyerService);
  private readonly balances = inject(BalanceSeeding);
  private readonly casino = inject(BootstrapLobbyService);
  private readonly catalogue = inject(BetPickService);
  private readonly consentAnswer = inject(ConsentAnswer);
  private readonly deviceAnalytics = inject(FirebaseAnalyticsService);
  private readonly favorites = inject(FavoriteService);
  private readonly gameplay = inject(GameplayService);
  private readonly gifts = inject(GiftService);
  private readonly home = inject(HomeNavigation);
  private readonly images = inject(ImageService);
  private readonly jackpots = inject(CasinoPushJackpots);
  private readonly liveTicketBuilder = inject(LiveTicketBuilderService);
  private readonly login = inject(LoginService);
  private readonly loginHandler = inject(LoginHandlerService);
  private readonly meta = inject(MetaService);
  private readonly notifications = inject(NotificationService);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly platform = inject(PlatformService);
  private readonly providers = inject(ProvidersService);
  private readonly push = inject(WebsocketService);
  private readonly scanResults = inject(SnapOddsResultHandler);
  private readonly scanner = inject(SnapOddsService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly settings = inject(AppSettings);
  private readonly siteInfo = inject(SiteInfoMessage);
  private readonly statusBar = inject(StatusBarService);
  private readonly toasts = inject(ToastInfoService);
  private readonly toolbars = inject(BootstrapToolbarService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private readonly userInfo = inject(UserInfoService);
  private readonly vibration = inject(VibrationService);
  private readonly viewType = inject(ViewTypeService);

  /** Each awaited before the next; they check by themselves whether there is a native shell. */
  private readonly nativeSteps: readonly Step[] = [
    () => this.statusBar.setStyle({ style: 'DARK' }),
    () => this.statusBar.setBackgroundColor({ color: '#06402d' }),
    () => this.deviceAnalytics.initialize(),
    () => this.appsFlyer.initialize(this.notifications.getDepositMessageAsObservable()),
  ];

  /** Once per run of the application. */
  start(): void {
    startSteps([
      () => this.translations.initializeSeoTags(),
      () => this.translations.initDisclaimerTranslations(),
      () => this.push.followJackpots(this.jackpots),
      () => this.reload(),
      () => this.images.setLogo('mobileDevice'),
      () => this.favorites.initFavorites(),
      () => this.notifications.initNotifications(),
      () => this.notifications.recalculateUnreadNotification(),
      () => this.parametersService.initParametersUpdate(),
      () => this.casino.init(),
      () => this.siteInfo.init(),
      () => this.toolbars.init(),
      () =>
        this.analytics.initialize({
          deposits: this.notifications.getDepositMessageAsObservable(),
          gameStarts: this.gameplay.openGameSubject(),
        }),
      () => this.scanner.initialize(this.scanResults),
      () => this.loginHandler.init(),
      () => this.toasts.initToastMessages(),
      () => this.liveTicketBuilder.init(),
      () => this.meta.updateMetaTags(),
      () => this.startOutsideScripts(),
      () => this.followAmlBlocks(),
    ]);
    this.platform
      .ready()
      .pipe(first())
      .subscribe(() => void runInTurn(this.nativeSteps));
    this.push.getReloadSubject().subscribe((kind) => this.reloadSingle(kind));
  }

  /** Whatever depends on the language, the user or the parameters. */
  async reload(): Promise<void> {
    await Promise.all([
      this.catalogue.initializeBetPick(),
      this.catalogue.initializeBetPages(BET_PAGES),
      this.translations.initializeSports(),
    ]);
    startSteps([
      () => this.balances.initBalance(),
      () => this.push.initializeWebSocketConnection(true, true),
      () => this.providers.pollEnabledProviders(),
      () => this.vibration.initVibrationSettings(),
      () => this.pollImages(),
      () => this.notifications.recalculateUnreadNotification(),
      () => this.scripts.loadInfobipLivechat(),
      () => this.scripts.loadInstanaScript(),
      () => this.scripts.loadOddinScript(),
      () => this.scripts.loadMidasPixel(),
      () => this.scripts.loadTwitter(),
      () => this.scripts.loadPixel(),
      () => this.scripts.loadPostAffiliatePro(),
      () => this.scripts.loadLiwScript(),
      () => this.scripts.loadGA4TagManager(),
      () => this.viewType.isViewTypeMobile() && this.scripts.loadIncodeLoginScript(),
      () => this.gifts.initGifts(),
      () => this.casino.reload(),
      () => this.scripts.loadFastTrackAuthScript(),
      () => this.translations.initializePromoTags(),
      () => this.translations.initializePrizeGame(),
      () => this.toolbars.reload(this.translate.getCurrentLang() ?? ''),
    ]);
  }

  /** What a push command asks for; without a kind everything, as after a break of the push channel. */
  reloadSingle(kind: ReloadKind | null): void {
    const byKind: Partial<Record<ReloadKind, Step>> = {
      RELOAD_IPARAMS: () => this.parametersService.updateIcParams(),
      RELOAD_BET_DATA: () =>
        Promise.all([this.catalogue.initializeBetPick(), this.catalogue.initializeBetPages(BET_PAGES)]),
      RELOAD_IMAGES: () => this.pollImages(),
      RELOAD_PROVIDERS: () => this.casino.reloadProviders(),
      RELOAD_ALL_TRANSLATIONS: () => this.siteInfo.handleReloadTranslations(TRANSLATIONS_RELOAD_DELAY),
    };
    if (kind) return startSteps([byKind[kind] ?? (() => undefined)]);
    startSteps([
      () => this.balances.initBalance(),
      () => this.parametersService.updateCoParameters(),
      ...Object.values(byKind),
    ]);
  }

  /** Wherever a blocked user is, he may not go on there. */
  private followAmlBlocks(): void {
    const blocks = this.userInfo.getAmlBlockedChangeSubject().pipe(filter((isBlocked) => isBlocked));
    blocks.subscribe(async () => {
      await this.home.goHome('root');
      await this.aml.openAMLPopup();
    });
  }

  private pollImages(): void {
    const isDesktop = this.viewType.getViewTypeValueForFeature('images') === 'DESKTOP';
    this.images.pollAllImages(isDesktop ? 'D' : 'M', true);
  }

  /** What follows logins, logouts, deposits and parameters is subscribed once, not at every reload. */
  private startOutsideScripts(): void {
    this.login.logoutProcessFinishedObservable().subscribe(() => this.scripts.logoutFastTrackScript());
    this.login.authProcessFinishedObservable().subscribe(() => {
      const user = this.userInfo.iUserInfoData.value;
      if (user) this.scripts.loadSportradarLogin(user.uuid);
    });
    this.notifications.getDepositMessageAsObservable().subscribe(({ amount }) => {
      this.scripts.loadFBPixelDeposit(amount, this.settings.ccyForDisplay);
    });
    this.parametersService
      .coParametersUpdated()
      .pipe(filter(() => !!this.parameters.getParameterValue('VUDO_ENABLE_MONRI')))
      .subscribe(() => this.scripts.loadMonriScript());
    const answered = localStorage.getItem('consent') !== null || this.platform.isNative();
    (answered ? of(undefined) : this.consentAnswer.pipe(first())).subscribe(
      () => void this.scripts.initScripts(),
    );
  }
}
