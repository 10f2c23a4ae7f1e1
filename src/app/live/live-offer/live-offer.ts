import { Component, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { merge } from 'rxjs';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { LiveFilter, LiveFilterService } from '../../offer-data/filters/live-filter-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { MessageDispatcherService } from '../../offer-data/live/message-dispatcher-service';
import { ResultsUtilsService } from '../../offer-data/search/match-search';
import { SearchService } from '../../offer-data/search/search-service';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { ListEnd } from '../../shared-ui/list-end/list-end';
import { renderInBatches } from '../../shared-ui/render-in-batches';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { isLeavingLiveOffer } from '../leaving-live-offer';
import { LiveBetPickGroupFilterDesk } from '../live-bet-pick-group-filter-desk/live-bet-pick-group-filter-desk';
import { LiveBetPickGroupFilter } from '../live-bet-pick-group-filter/live-bet-pick-group-filter';
import { LiveFilterBar } from '../live-filter/live-filter';
import { LiveMatch } from '../live-match/live-match';
import { LiveSports } from '../live-sports/live-sports';

/** Maximum number of rows, number of rows at first, and how many are added whenever the user reaches the end. */
const MAX_ROWS = 150;
const FIRST_ROWS = 13;
const MORE_ROWS = 10;

/** All running matches, filtered by kind, sport, name and favourites. */
@Component({
  selector: 'qz-live-offer-page',
  imports: [
    EmptyState,
    FavoriteSwitch,
    ListEnd,
    LiveBetPickGroupFilter,
    LiveBetPickGroupFilterDesk,
    LiveFilterBar,
    LiveMatch,
    LiveSports,
    Page,
    SkeletonRows,
    TranslatePipe,
  ],
  templateUrl: './live-offer.html',
  styleUrl: './live-offer.css',
})
export class LiveOfferPage {
  protected readonly category = Ga4ListCategory.LIVE_OFFER;
  protected readonly filters = inject(LiveFilterService);
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly column = linkedSignal({ source: () => this.selectedSport(), computation: () => 1 });
  protected readonly isReady = computed(() => this.live.isLiveOfferReady() && this.betPicks.isReady());
  protected readonly selectedSport = toSignal(this.filters.getSelectedSportAsObservable());
  protected readonly wsError = toSignal(inject(MessageDispatcherService).getWebsocketErrorSubject());
  protected readonly phoneNotice = computed(() => (this.viewType() === 'MOBILE' ? this.wsError() : null));
  protected readonly isAnyFilterActive = computed(
    () => this.selectedFilter() !== LiveFilter.ALL || !!this.query() || this.favStarOn(),
  );
  /** Matches that pass all filters except the sport. The sport filter offers the sports of these matches. */
  private readonly filteredMatches = computed(() => {
    const favorites = this.favStarOn() ? this.favorites.getLMFavoriteSet() : null;
    return this.live
      .getLiveHeadersRunning()
      .filter(
        (match) =>
          this.filters.displayLiveMatch(match) &&
          this.resultsUtils.isHeaderContainsQuery(match, this.query()) &&
          (!favorites || favorites.has(String(match.id))),
      );
  });
  protected readonly filteredSports = computed(
    () => new Set(this.filteredMatches().map(({ sport }) => sport)),
  );
  protected readonly liveMatches = computed(() => {
    const sport = this.selectedSport();
    return this.filteredMatches()
      .filter((match) => !sport || match.sport === sport)
      .slice(0, MAX_ROWS);
  });
  protected readonly rows = computed(() => this.liveMatches().slice(0, this.loadStep()));
  protected readonly rendered = renderInBatches(this.rows, ({ matchCode }) => matchCode);

  private readonly live = inject(LiveMessageProcessorService);
  private readonly betPicks = inject(BetPickService);
  private readonly favorites = inject(FavoriteService);
  private readonly resultsUtils = inject(ResultsUtilsService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly router = inject(Router);
  protected readonly selectedFilter = computed(() => this.filters.selectedFilter);
  private readonly search = inject(SearchService);
  private readonly searchText = toSignal(
    merge(this.filters.getSearchTermAsObservable(), this.search.getNavTopSarchAsObs()),
  );
  private readonly query = computed(() => (this.searchText()?.trim() ? this.searchText() : null));
  protected readonly favStarOn = toSignal(
    merge(this.filters.getFavoriteOnAsObservable(), this.filters.getFavoriteIconOnAsObservable()),
    { initialValue: false },
  );
  protected readonly filterValues = computed(() => ({
    query: this.query(),
    kind: this.selectedFilter(),
    sport: this.selectedSport(),
    favoritesOnly: this.favStarOn(),
  }));
  /** Changing a filter starts the list from the top, except when the search is cleared. */
  private readonly loadStep = linkedSignal<ReturnType<typeof this.filterValues>, number>({
    source: this.filterValues,
    computation: ({ query, kind, sport, favoritesOnly }, previous) => {
      const previousFilter = previous?.source;
      const isSearchCleared =
        !query &&
        kind === previousFilter?.kind &&
        sport === previousFilter.sport &&
        favoritesOnly === previousFilter.favoritesOnly;
      return previous && isSearchCleared ? previous.value : FIRST_ROWS;
    },
  });

  private hasLeftLiveOffer = false;

  constructor() {
    this.filters.setFavoriteIconOn(false);
    // Selecting another kind of match clears the search.
    let kind = untracked(this.selectedFilter);
    effect(() => {
      if (kind !== this.selectedFilter()) untracked(() => this.search.updateNavTopSearch(''));
      kind = this.selectedFilter();
    });
    // When the last filter is cleared here, also clear the favourites filter of the desktop menu, which would
    // stay marked.
    effect(() => {
      const isFiltered = this.isAnyFilterActive() || this.selectedSport();
      if (!isFiltered) untracked(() => this.filters.updateSelectedSport(null));
    });
  }

  /** Keeps the filters if the user opens a live match, and resets them for any other page. */
  ionViewWillLeave(): void {
    this.hasLeftLiveOffer = isLeavingLiveOffer(this.router);
    if (this.hasLeftLiveOffer) this.filters.resetAllFilters();
  }

  ionViewWillEnter(): void {
    if (this.hasLeftLiveOffer) this.search.updateNavTopSearch(this.filters.getSerchTermAsValue() ?? '');
    this.loadStep.set(FIRST_ROWS);
    this.column.set(1);
  }

  /** The store returns the matches of a sport one after the other. */
  protected showSportHeader(index: number): boolean {
    const matches = this.rendered();
    return matches[index - 1]?.sport !== matches[index]?.sport;
  }

  protected loadData(): void {
    this.loadStep.update((rows) => rows + MORE_ROWS);
  }
}

export const LiveOfferModule: Routes = [{ path: '', component: LiveOfferPage }];
