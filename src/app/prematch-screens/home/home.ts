import { Component, DOCUMENT, Injector, type Type, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { filter, fromEvent, map } from 'rxjs';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { hasScheduledJackpot } from '../../casino/jackpots/has-scheduled-jackpot';
import { Page } from '../../chrome/page/page';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { freshImages } from '../../core/images/fresh-images';
import { ImageService } from '../../core/images/image-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { loadBundle } from '../../core/start/load-bundle';
import { addressInLanguage } from '../../core/texts/address-in-language';
import { TranslationsService } from '../../core/texts/translations-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { IdentificationStatus } from '../../core/user/user-status';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { LiveFilterService } from '../../offer-data/filters/live-filter-service';
import { AppNavigationRoutes, type NavigationRouteName } from '../../routing/named-routes';
import { LazyComponent } from '../../shared-ui/lazy-component/lazy-component';
import { HomeReloads } from './home-reloads';
import { LiveContainer } from './live-container/live-container';
import { SiteInfo } from './site-info/site-info';

interface Offer {
  readonly title: 'title.live' | 'title.bonus_tip' | 'title.top_matches' | 'title.time_offer';
  readonly icon: string;
  readonly route: NavigationRouteName;
  /** Lazy-loaded component. Missing for the live matches, which are loaded with the page. */
  readonly block?: () => Promise<Type<unknown>>;
}

const blocks = () => import('bundles/every-visit');

const LIVE: Offer = {
  title: 'title.live',
  icon: 'icon-live',
  route: 'LIVE_OFFER',
};
const BONUS: Offer = {
  title: 'title.bonus_tip',
  icon: 'icon-bonus-tip',
  route: 'BONUS_OFFER',
  block: async () => (await blocks()).BonusTopContainer,
};
const TOP: Offer = {
  title: 'title.top_matches',
  icon: 'icon-cup',
  route: 'TOP_OFFER',
  block: async () => (await blocks()).TopContainer,
};
const TIME: Offer = {
  title: 'title.time_offer',
  icon: 'icon-last-minute',
  route: 'TIME_OFFER',
  block: async () => (await blocks()).LastMinuteContainer,
};

/** Home page with short lists of live and upcoming matches. */
@Component({
  selector: 'qz-home-page',
  imports: [LiveContainer, Page, LazyComponent, SiteInfo, TranslatePipe],
  templateUrl: './home.html',
  styleUrl: './home.css',
})
export class HomePage {
  /** Shown below each other on a phone, side by side on a desktop. */
  protected readonly groups = [
    [LIVE, BONUS],
    [TOP, TIME],
  ];
  protected readonly banner = async () => (await import('bundles/every-visit')).HomeBanner;
  protected readonly appDownload = async () => (await import('bundles/every-visit')).AppDownload;
  protected readonly jackpots = async () => (await import('bundles/every-visit')).JackpotSlider;
  protected readonly finishRegistration = async () =>
    (await import('bundles/every-visit')).FinishRegistrationItem;

  protected readonly isRegistrationOpen = computed(() => {
    const user = this.user();
    const { REQUIRED } = IdentificationStatus;
    return !!user && (user.registrationStatus != null || user.identificationStatus === REQUIRED);
  });
  protected readonly showsGuestBar = computed(
    () => !this.user() && this.viewType() === 'MOBILE' && (this.canRegister || this.canSignIn),
  );
  /** Space for the pictures is reserved until they are known. */
  protected readonly hasBanner = computed(() => this.pictures()?.length !== 0);
  /** Address of the first picture, which is shown until the carousel has loaded. */
  protected readonly firstPicture = computed(() => {
    const [first] = this.pictures() ?? [];
    return first && this.images.getImageSrc(first.iImage.id, first.iImage.fileType);
  });
  private readonly parameters = inject(ParameterUtils);
  protected readonly canRegister = this.parameters.isIcParameterOn('showRegistration');
  protected readonly canSignIn = this.parameters.isIcParameterOn('showLogin');
  protected readonly showsJackpot = signal(hasScheduledJackpot(this.parameters));
  protected readonly hasApp = !!this.parameters.getIcParameterValue('newVersionUrlAndroid');
  protected readonly hasContest = this.parameters.isIcParameterOn('enableContestForDevices');
  protected readonly championContest = this.parameters.getIcParameterValue('championContestUrl');
  private readonly translate = inject(TranslateService);
  protected readonly siteInfoMessage: string = this.translate.instant('siteInfoMessage');
  private readonly prizeGame = toSignal(inject(TranslationsService).getPrizeGameObservable());
  protected readonly contestName = computed(() =>
    this.parameters.getIcParameterValue('contestTitle') === 't' ? this.prizeGame() : null,
  );

  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly images = inject(ImageService);
  private readonly pictures = toSignal(
    this.images.getOrLoadHomeImages().pipe(map((set) => freshImages(set, Date.now()))),
  );
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly browser = inject(InAppBrowserService);
  private readonly nav = inject(NavController);
  private readonly reloads = inject(HomeReloads);
  private isShown = false;

  constructor() {
    inject(LiveFilterService).resetAllFilters();
    const document = inject(DOCUMENT);
    fromEvent(document, 'visibilitychange')
      .pipe(
        filter(() => this.isShown && document.visibilityState === 'visible'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.reloads.requested.next());
    this.openLink();
  }

  ionViewWillEnter(): void {
    this.isShown = true;
    this.showsJackpot.set(hasScheduledJackpot(this.parameters));
    this.reloads.requested.next();
  }

  ionViewWillLeave(): void {
    this.isShown = false;
  }

  protected goTo(route: NavigationRouteName): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes[route]}`);
  }

  protected openChampionContest(): void {
    const address = addressInLanguage(this.championContest!, this.translate.getCurrentLang() ?? '');
    void this.browser.openExternalLinkInModal(address);
  }

  /** Handles links from outside, which also open this page. The code for them is lazy-loaded. */
  private openLink(): void {
    const { data, params, queryParams } = inject(ActivatedRoute).snapshot;
    const router = inject(Router);
    // The page may be created after the navigation to it has ended.
    const navigation = router.currentNavigation() ?? router.lastSuccessfulNavigation();
    const isLoginLink = navigation?.extras.state?.['origin'] === 'LOGIN';
    if (!navigation) return;
    if (data['origin'] === 'HOME' && !isLoginLink && !Object.keys(queryParams).length) return;
    const link = { origin: data['origin'], isLoginLink, params, query: queryParams, navigation };
    const injector = inject(Injector);
    loadBundle(() => import('bundles/every-visit')).subscribe(
      ({ HomeLinks }) => void injector.get(HomeLinks).openLink(link),
    );
  }
}

export const HomePageModule: Routes = [{ path: '', component: HomePage }];
