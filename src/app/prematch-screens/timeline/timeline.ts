import { formatDate } from '@angular/common';
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ProductList } from '../../analytics/analytics-events';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { ResultsUtilsService } from '../../offer-data/search/match-search';
import { SearchService } from '../../offer-data/search/search-service';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { ListFilter } from '../../offer-view/list-filter/list-filter';
import { MatchList } from '../../offer-view/match-list/match-list';
import { offerList } from '../../offer-view/offer-list';
import { SkinElements } from '../../shared-ui/skin-elements';
import { TimeFilter } from '../time-filter/time-filter';
import { type HourRange, isInWindow, sportsByToken } from '../time-filter/time-window';

/** Matches of a day, sorted by kick-off and filtered by hours. */
@Component({
  selector: 'qz-timeline',
  imports: [FavoriteSwitch, ListFilter, MatchList, SkinElements, Page, TimeFilter, TranslatePipe],
  templateUrl: './timeline.html',
})
export class Timeline {
  protected readonly category = Ga4ListCategory.TIMELINE;
  protected readonly day = signal(new Date());
  protected readonly time = signal<HourRange>({ lower: new Date().getHours(), upper: 23 });
  protected readonly favStarOn = signal(false);
  protected readonly offer = offerList(
    () => `time-${this.date()}`,
    () => this.prematch.getOfferTimeMatches(this.date()),
  );
  /** Matches that pass all filters except the sport. The sport filter offers the sports of these matches. */
  protected readonly filteredMatches = computed(() => {
    const favorites = this.favStarOn() ? this.favorites.getFavoritePMIds() : null;
    return (this.offer.value()?.esMatches ?? []).filter(
      (match) =>
        isInWindow(match.kickOffTime, this.day(), this.time()) &&
        (!favorites || favorites.has(match.id)) &&
        this.resultsUtils.isMatchContainsQuery(match, this.query()),
    );
  });
  protected readonly sports = computed(() => sportsByToken(this.filteredMatches()));
  /** A change of any other filter shows all sports again. A reload of the matches keeps the sport. */
  protected readonly sport = linkedSignal<unknown, string | null>({
    source: () => this.filterValues(),
    computation: () => null,
  });
  /** A new value shows the list from its start. */
  protected readonly list = computed(() => [this.filterValues(), this.sport()]);
  protected readonly column = linkedSignal({ source: this.sport, computation: () => 1 });
  protected readonly matches = computed(() => {
    const sport = this.sport();
    return sport ? this.filteredMatches().filter((match) => match.sport === sport) : this.filteredMatches();
  });

  private readonly date = computed(() => formatDate(this.day(), 'dd.MM.yyyy', 'en'));
  private readonly prematch = inject(PrematchService);
  private readonly favorites = inject(FavoriteService);
  private readonly resultsUtils = inject(ResultsUtilsService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly search = toSignal(inject(SearchService).getNavTopSarchAsObs());
  /**
   * A `computed`, so that a search on another page doesn't reset the sport: this page's own text is published
   * again before the page is rendered.
   */
  private readonly query = computed(() => this.search()?.trim() || null);
  private readonly filterValues = computed(() => [this.day(), this.time(), this.favStarOn(), this.query()]);

  protected updateSelectedSport(sport: string | null): void {
    this.analytics.reportFilteredList(Ga4ProductList.TIME, sport);
    this.sport.set(sport);
  }
}

export const TimelinePageModule: Routes = [{ path: '', component: Timeline }];
