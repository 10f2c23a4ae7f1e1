import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ProductList } from '../../analytics/analytics-events';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { ResultsUtilsService } from '../../offer-data/search/match-search';
import { SearchService } from '../../offer-data/search/search-service';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { ListFilter } from '../../offer-view/list-filter/list-filter';
import { MatchList } from '../../offer-view/match-list/match-list';
import { offerList } from '../../offer-view/offer-list';

const MAX_MATCHES = 70;

/** Top matches selected by the operator, of all sports or of one. */
@Component({
  selector: 'qz-top-offer',
  imports: [FavoriteSwitch, ListFilter, MatchList, Page, TranslatePipe],
  templateUrl: './top-offer.html',
})
export class TopOffer {
  protected readonly category = Ga4ListCategory.TOP_OFFER;
  protected readonly column = signal(1);
  protected readonly sport = computed(() => this.selection().sport);
  /**
   * Every tap on a sport sets a new object, even for the same sport, so that the list is shown from its start.
   */
  protected readonly selection = signal<{ readonly sport: string | null }>({ sport: null });
  protected readonly favoritesOnly = signal(false);
  /** Whether the market filter shows only the user's favourite markets. */
  protected readonly starredMarkets = signal(false);
  protected readonly sports = offerList('top-sports', () => this.prematch.getSportsForTopMatches());
  protected readonly top = offerList(
    () => `top-${this.sport()}`,
    () => this.prematch.getOfferTopMatches(this.sport(), MAX_MATCHES),
  );
  protected readonly filteredMatches = computed(() => {
    const matches = this.top.value()?.esMatches ?? [];
    const favorites = this.favoritesOnly() ? this.favorites.getFavoritePMIds() : null;
    const term = this.search()?.trim() ? this.search() : null;
    return matches.filter(
      (match) =>
        (!favorites || favorites.has(match.id)) && this.resultsUtils.isMatchContainsQuery(match, term),
    );
  });

  private readonly prematch = inject(PrematchService);
  private readonly favorites = inject(FavoriteService);
  private readonly betPicks = inject(BetPickService);
  private readonly resultsUtils = inject(ResultsUtilsService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly search = toSignal(inject(SearchService).getNavTopSarchAsObs());

  /** Selecting the same sport again reloads its matches. */
  protected selectSport(sport: string | null): void {
    const previousSport = this.sport();
    this.selection.set({ sport });
    if (sport === previousSport) this.top.reload();
    else {
      this.analytics.reportFilteredList(Ga4ProductList.TOP, sport);
      this.column.set(this.betPicks.getPMFirstColumn(sport, this.starredMarkets()));
    }
    if (!this.favoritesOnly()) this.sports.reload();
  }
}

export const TopOfferPageModule: Routes = [{ path: '', component: TopOffer }];
