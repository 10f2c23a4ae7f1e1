import { UpperCasePipe } from '@angular/common';
import { Component, computed, effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ProductList } from '../../../analytics/analytics-events';
import { GoogleAnalyticsHelperService } from '../../../analytics/google-analytics-helper-service';
import { ProvidersService } from '../../../casino/games/providers-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { TranslationsService } from '../../../core/texts/translations-service';
import { KeroService } from '../../../live/flash-bets/kero-service';
import { FavoriteService } from '../../../offer-data/favourites/favorite-service';
import { LiveFilterService } from '../../../offer-data/filters/live-filter-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { NavService } from '../../../routing/nav-service';
import { OfferNavService } from '../../../routing/offer-nav-service';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';

/** Route parameter that opens the esports page at the matches that are live now. */
const RUNNING_ESPORTS = btoa(JSON.stringify({ route: '/timeline', type: 'live' }));

/** Sports with live matches, and the number of matches that pass the live filter. */
@Component({
  selector: 'qz-live-offer-tree',
  imports: [MenuEntry, TranslatePipe, UpperCasePipe],
  templateUrl: './live-offer-tree.html',
})
export class LiveOfferTree {
  private readonly live = inject(LiveMessageProcessorService);
  private readonly filters = inject(LiveFilterService);
  private readonly favorites = inject(FavoriteService);
  private readonly kero = inject(KeroService);
  private readonly providers = inject(ProvidersService);
  private readonly translations = inject(TranslationsService);
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly offerNav = inject(OfferNavService);
  private readonly nav = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly address = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());

  protected readonly selectedSport = toSignal(this.filters.getSelectedSportAsObservable());
  protected readonly favoriteOn = toSignal(this.filters.getFavoriteOnAsObservable());
  protected readonly sports = computed(() => {
    const counts = this.counts();
    const keroEvents = this.keroDeskEnabled ? this.keroEvents() : null;
    const sports = this.live.getSportsRunning().filter(({ value }) => counts.has(value));
    return sports.map(({ value, name }) => {
      const label = this.translations.getSportName(value);
      const keroSport = this.kero.getKeroSport(value);
      const flashBets = (keroSport && keroEvents?.[keroSport]?.length) || 0;
      return { code: value, name, label, count: counts.get(value), flashBets };
    });
  });
  protected readonly total = computed(() =>
    [...this.counts().values()].reduce((sum, count) => sum + count, 0),
  );
  protected readonly favoriteCount = computed(() => {
    const ids = this.favorites.getLMFavoriteSet();
    return this.live.getLiveHeadersRunning().filter(({ id }) => ids.has(String(id))).length;
  });
  protected readonly hasEsports = computed(
    () => !!this.providersReady() && this.providers.isEnableProvider('ODDIN'),
  );

  private readonly keroEvents = toSignal(this.kero.getLiveEventsUpdatedAsObservable());
  private readonly keroDeskEnabled = inject(ParameterUtils).isIcParameterOn('kero.enableDeskMultiView');
  private readonly providersReady = toSignal(this.providers.isProvidersDataReady());
  private readonly counts = computed(() => {
    const counts = new Map<string, number>();
    for (const match of this.live.getLiveHeadersRunning()) {
      if (this.filters.displayLiveMatch(match)) counts.set(match.sport, (counts.get(match.sport) ?? 0) + 1);
    }
    return counts;
  });

  constructor() {
    this.filters.setFavoriteOn(false);
    // Select the sport in the URL, because the user may navigate with the browser's back and forward buttons.
    // Returning from a match keeps the selection.
    let lastSport: string | null = null;
    effect(() => {
      this.address();
      if (this.isMatchPage()) return;
      const sport = this.sportInUrl();
      if (sport === lastSport) return;
      untracked(() => this.filters.updateSelectedSport(sport));
      lastSport = sport;
    });
    // Select all sports when the selected sport ends. On the page of a match this waits until the user returns
    // to the list.
    effect(() => {
      this.address();
      const selected = this.selectedSport();
      if (!selected || this.isMatchPage() || !this.live.hasSportEnded(selected)) return;
      untracked(() => this.selectSport(null, { replaceUrl: true }));
    });
  }

  protected showFavorites(): void {
    this.filters.setFavoriteOn(true);
  }

  protected selectSport(sport: string | null, options?: { readonly replaceUrl: boolean }): void {
    this.analytics.reportFilteredList(Ga4ProductList.LIVE_LEAGUE, sport);
    const route = sport ? this.offerNav.getSportLiveOfferRoute(sport) : AppNavigationRoutes.LIVE_OFFER;
    void this.nav.navigateForward(`/${route}`, options);
    this.filters.updateSelectedSport(sport);
  }

  protected openFlashBets(): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes.KERO_SPORTS}`);
  }

  protected openEsports(): void {
    this.analytics.reportFilteredList(Ga4ProductList.LIVE, 'E');
    void this.nav.navigateForward(`/${AppNavigationRoutes.ODDIN}/${RUNNING_ESPORTS}`);
  }

  /** The URL of a match contains the name of its sport instead of the code. */
  private isMatchPage(): boolean {
    return this.route.snapshot.firstChild?.data['origin'] === 'LIVE_SPECIAL';
  }

  /** Returns the code of the sport in the URL of a list, `null` for all sports. */
  private sportInUrl(): string | null {
    const { params, firstChild } = this.route.snapshot;
    return (params['sport'] ?? firstChild?.params['sport'] ?? null) as string | null;
  }
}
