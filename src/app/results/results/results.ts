/*
 * Shows the results of the selected sport as a growing list and passes the user's choices on to
 * the handler, which keeps the filters and the data. The handler's observables are turned into
 * signals here: the selected sport picks its entries from the map, `loadStep` limits them, and the
 * rows are then rendered in batches. Ionic's enter and leave hooks start and stop the search
 * subscription and the pushed results.
 */
import { Component, type OnDestroy, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Subscription } from 'rxjs';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { SearchService } from '../../offer-data/search/search-service';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { SportFilter } from '../../offer-view/sport-filter/sport-filter';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { renderInBatches } from '../../shared-ui/render-in-batches';
import { ListEnd } from '../../shared-ui/list-end/list-end';
import { SkinElements } from '../../shared-ui/skin-elements';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { favoritesOnly } from '../favorites-only';
import { ResultsDateFilter } from '../results-date-filter/results-date-filter';
import { ResultsHandlerService } from '../results-handler-service';
import { ResultsMatchTop } from '../results-match-top/results-match-top';

/** Number of rows at first, and number of rows that are added whenever the user reaches the end. */
const ROWS_PER_STEP = 20;

/** Results of the last days, one sport at a time. On a desktop, the left menu has the filters. */
@Component({
  selector: 'qz-results',
  imports: [
    EmptyState,
    Failure,
    FavoriteSwitch,
    ListEnd,
    SkinElements,
    Page,
    ResultsDateFilter,
    ResultsMatchTop,
    SkeletonRows,
    SportFilter,
    TranslatePipe,
  ],
  templateUrl: './results.html',
})
export class Results implements OnDestroy {
  protected readonly category = Ga4ListCategory.RESULT;
  protected readonly viewType = inject(ViewTypeService).viewType;
  /**
   * Must stand above the `toSignal` fields, which subscribe to its observables as soon as they are
   * set.
   */
  protected readonly handler = inject(ResultsHandlerService);
  protected readonly showFavorite = favoritesOnly();
  protected readonly showLive = toSignal(this.handler.getShowLiveAsObservable());
  protected readonly showBusy = toSignal(this.handler.getShowBusyAsObservable());
  protected readonly hasFailed = toSignal(this.handler.getHasFailedAsObservable());
  protected readonly dateFilter = toSignal(this.handler.getDateFilterAsObservable(), {
    initialValue: [],
    // The handler refills and emits the same array on a new day. The default comparison would see
    // no change and keep the old dates on the page.
    equal: () => false,
  });
  protected readonly sports = toSignal(this.handler.getSportsAsObservable(), { initialValue: [] });
  protected readonly selectedSport = toSignal(this.handler.getSelectedSportAsObservable());
  /**
   * Empty if no sport is selected or the map has no entry for it.
   */
  protected readonly entries = computed(() => this.resultsMap()?.get(this.selectedSport() ?? '') ?? []);
  /**
   * With 45 entries, the user sees 20, then 40, then 45 rows.
   */
  protected readonly rows = computed(() => this.entries().slice(0, this.loadStep()));
  protected readonly rendered = renderInBatches(this.rows);

  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly search = inject(SearchService);
  private readonly resultsMap = toSignal(this.handler.getResultMapAsObservable());
  private readonly loadStep = signal(ROWS_PER_STEP);
  /**
   * Starts closed, so leaving a page that was never entered does nothing.
   */
  private searchSubscription = Subscription.EMPTY;

  constructor() {
    // On phones the search field starts empty. In the desktop menu, it shows the last search.
    if (this.viewType() === 'MOBILE') this.handler.updateQueryString(null);
  }

  ionViewWillEnter(): void {
    // Prevents a second search subscription if the page is entered again without having been left.
    this.searchSubscription.unsubscribe();
    this.searchSubscription = this.search
      .getNavTopSarchAsObs()
      .subscribe((text) => this.onSearchTermChange(text));
    // Registers this page as the current one, so that an older page that is left later cannot stop
    // the pushed results.
    this.handler.initAllSubscriptions(this);
    // Needed on each visit because leaving clears the loaded results. It does nothing while a
    // request is running, such as the one the handler starts when it is created.
    this.handler.getResultsForDay();
  }

  /**
   * The closed subscription marks a page that has already been left, so the destroy hook can call
   * this again without effect.
   */
  ionViewWillLeave(): void {
    if (this.searchSubscription.closed) return;
    this.searchSubscription.unsubscribe();
    this.handler.destorySubscriptions(this);
  }

  /**
   * Covers a page that is destroyed without being left, which would otherwise keep receiving
   * pushed results.
   */
  ngOnDestroy(): void {
    this.ionViewWillLeave();
  }

  /**
   * Spaces at the end are dropped, and a text of spaces only becomes null, which removes the
   * search filter.
   */
  protected onSearchTermChange(text: string): void {
    this.handler.updateQueryString(text.trimEnd() || null);
  }

  protected updateSelectedSport(sport: string | null): void {
    this.handler.updateSelectedSport(sport);
    // Goes back to the first step, so a long scroll in the previous sport does not make the new
    // list start with as many rows.
    this.loadStep.set(ROWS_PER_STEP);
  }

  protected updateLive(day: string): void {
    this.handler.updateLive(day);
    this.loadStep.set(ROWS_PER_STEP);
  }

  protected loadData(): void {
    // There is no upper limit, because `slice` simply stops at the last entry.
    this.loadStep.update((rows) => rows + ROWS_PER_STEP);
  }
}

export const ResultsPageModule: Routes = [{ path: '', component: Results }];
