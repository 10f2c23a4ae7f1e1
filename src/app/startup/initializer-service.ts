import { Injector, Service, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, defer, filter, first, firstValueFrom } from 'rxjs';
import { responseOrNull } from '../core/session/response-of';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ParametersService } from '../core/settings/parameters-service';
import { AppLoadService } from '../core/start/app-load-service';
import type { ApplicationReload } from '../core/start/application-reload';
import { loadBundle } from '../core/start/load-bundle';
import { FirstScreen } from '../core/start/first-screen';
import { pause } from '../core/start/pause';
import { enqueueTask, nextTask } from '../core/start/task-queue';
import { PersistentRequests } from '../core/start/persistent-requests';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { StoredLanguage } from '../core/texts/stored-language';
import { ThemeService } from '../core/theme/theme-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { FavoriteService } from '../offer-data/favourites/favorite-service';
import { BetRadarLmtService } from '../offer-data/streams/bet-radar-lmt-service';
import { BootstrapRouterService } from './bootstrap-router-service';
import type { Feeds } from './feeds';
import { OfferLoader } from './offer-loader';
import { SkinChoice } from './skin-choice';

/**
 * Milliseconds to wait for the first page before the feeds start anyway. The guards of the page may need data
 * from the feeds.
 */
const PAGE_TIMEOUT = 1000;

/** Starts the application when its settings are loaded, and reloads what depends on the language or the user. */
@Service()
export class InitializerService implements ApplicationReload {
  /** `false` until the texts are loaded. Nothing can be shown before that. */
  readonly hasTexts = signal(false);

  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly appLoad = inject(AppLoadService);
  private readonly requests = inject(PersistentRequests);
  private readonly routes = inject(BootstrapRouterService);
  private readonly router = inject(Router);
  private readonly offer = inject(OfferLoader);
  private readonly favorites = inject(FavoriteService);
  private readonly trackers = inject(BetRadarLmtService);
  private readonly viewType = inject(ViewTypeService);
  private readonly translate = inject(TranslateService);
  private readonly locale = inject(LocaleStateService);
  private readonly storedLanguage = inject(StoredLanguage);
  private readonly theme = inject(ThemeService);
  private readonly skin = inject(SkinChoice);
  private readonly firstScreen = inject(FirstScreen);
  private readonly injector = inject(Injector);

  private readonly ready = new BehaviorSubject(false);

  /** Sets the theme and the routes before anything is shown, then starts everything else. */
  initialize(): void {
    this.theme.initialize();
    this.skin.init();
    this.routes.init(this.viewType.getViewTypeValue());
    void nextTask()
      .then(() => this.initializeApp())
      .then(() => this.ready.next(true));
  }

  isReady(): Observable<boolean> {
    return this.ready.pipe(filter((ready) => ready));
  }

  reload(language?: string): void {
    this.routes.reload(language ?? this.translate.getCurrentLang(), this.viewType.getViewTypeValue());
    void this.appLoad.initializeApp().then(() => this.reloadInLanguage());
  }

  async initializeApp(): Promise<void> {
    const texts = this.initTranslation();
    // `TranslateService` returns the new language while its texts are still loading. The offer needs only that.
    const firstOffer = this.offer.reload();
    const isDesktop = this.viewType.isViewTypeDesktop();
    if (isDesktop) void this.loadMenu();
    // The first lists are sorted by the user's favorites.
    enqueueTask(() => this.favorites.initFavorites());
    const hasUserLanguage = await texts;
    this.initTrackers();
    // If the texts failed to load, the language is now another one, or there is none.
    const offer = hasUserLanguage ? firstOffer : this.offer.reload();
    // The frame around a desktop page has many icons.
    if (isDesktop) this.addMoreIcons();
    await Promise.race([this.firstScreen.whenShown(), this.pageTimeout()]);
    if (!isDesktop) this.addMoreIcons();
    (await this.loadFeeds()).start(offer);
  }

  async reloadApp(): Promise<void> {
    await (await this.loadFeeds()).reload();
  }

  /**
   * Loads the texts of the user's language, or else of the default language. If both fail, the startup waits.
   * Returns whether the user's language was loaded on the first try.
   */
  async initTranslation(): Promise<boolean> {
    const defaultLanguage = this.parameters.getIcParameterValue('defaultLanguage') ?? 'en';
    const language = this.storedLanguage.valueOrDefault();

    this.translate.setFallbackLang(defaultLanguage);
    const load = async (name: string) => !!(await responseOrNull(this.translate.use(name)));
    const hasUserLanguage = await load(language);
    const isLoaded = hasUserLanguage || (language !== defaultLanguage && (await load(defaultLanguage)));
    if (!isLoaded) await this.requests.sendUntilAnswered(defer(() => this.translate.use(language)));
    this.locale.setLocale(this.translate.getCurrentLang() ?? language);
    this.parametersService.setCcy();
    // Browsers send pending requests only between two tasks, and on a phone, rendering the page is a long one.
    await nextTask();
    this.hasTexts.set(true);
    return hasUserLanguage;
  }

  /**
   * Runs before the first page is shown, as that reserves space for the match tracker. The scripts are loaded
   * later.
   */
  private initTrackers(): void {
    if (this.parameters.isIcParameterOn('enable_lmt')) this.trackers.initLmt();
    if (this.parameters.isIcParameterOn('enable_lmt3')) this.trackers.initLmt3('neutral');
  }

  /** The displayed name of the currency depends on the language. */
  private reloadInLanguage(): Promise<void> {
    this.parametersService.setCcy();
    return this.reloadApp();
  }

  private async pageTimeout(): Promise<void> {
    await pause(PAGE_TIMEOUT);
    if (this.router.navigated) await this.firstScreen.whenShown();
  }

  /** Requests contain the language only after its texts have loaded. Before, the menu would be in the default one. */
  private async loadMenu(): Promise<void> {
    const language = firstValueFrom(this.locale.localeState.pipe(first(Boolean)));
    const { DesktopMenu } = await firstValueFrom(loadBundle(() => import('bundles/desktop')));
    this.injector.get(DesktopMenu).load(await language);
  }

  private addMoreIcons(): void {
    loadBundle(() => import('./more-icons')).subscribe((icons) => icons.addMoreIcons());
  }

  private async loadFeeds(): Promise<Feeds> {
    const { Feeds } = await firstValueFrom(loadBundle(() => import('bundles/every-visit')));
    await nextTask();
    return this.injector.get(Feeds);
  }
}
