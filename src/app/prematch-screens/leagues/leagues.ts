import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { of } from 'rxjs';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { TranslationsService } from '../../core/texts/translations-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { BetPickGroupFilterDesktop } from '../../offer-view/bet-pick-group-filter-desktop/bet-pick-group-filter-desktop';
import { BetPickGroupFilter } from '../../offer-view/bet-pick-group-filter/bet-pick-group-filter';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { MatchList } from '../../offer-view/match-list/match-list';
import { offerList } from '../../offer-view/offer-list';
import { SkinElements } from '../../shared-ui/skin-elements';
import { LeaguesList } from '../leagues-list/leagues-list';
import { titleWithTime } from '../title-with-time';

interface FavoritesRequest {
  readonly ids: readonly number[];
  readonly filter: OfferFilter;
}

/** Leagues of a sport, or the user's favourite matches of that sport instead. */
@Component({
  selector: 'qz-leagues-page',
  imports: [
    BetPickGroupFilter,
    BetPickGroupFilterDesktop,
    FavoriteSwitch,
    LeaguesList,
    MatchList,
    SkinElements,
    Page,
    TranslatePipe,
  ],
  templateUrl: './leagues.html',
})
export class LeaguesPage {
  protected readonly category = Ga4ListCategory.TIMELINE;
  protected readonly viewType = inject(ViewTypeService).viewType;
  private readonly params = inject(ActivatedRoute).snapshot.params;
  protected readonly sportId = this.params['sportId'] as string;
  /** The league in the address. Only the first list expands it. */
  protected readonly firstLeague = signal(this.params['leagueId'] as string | undefined);
  protected readonly column = signal(1);
  protected readonly favStarOn = signal(false);
  protected readonly title = computed(() =>
    titleWithTime(this.translations.getSportName(this.sportId), this.filter()),
  );
  protected readonly favoriteOffer = offerList(
    () => `favorites-${this.sportId}-${JSON.stringify(this.favoritesRequest())}`,
    () => this.loadFavorites(this.favoritesRequest()),
  );
  protected readonly matches = computed(() => this.favoriteOffer.value()?.esMatches ?? []);

  private readonly prematch = inject(PrematchService);
  private readonly favorites = inject(FavoriteService);
  private readonly translations = inject(TranslationsService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly filter = toSignal(inject(FilterParamsService).currentFilter, { requireSync: true });
  /** The last request. It isn't repeated for the same favourites and time filter. */
  private readonly favoritesRequest = signal<FavoritesRequest>(
    { ids: [], filter: this.filter() },
    { equal: (one, other) => JSON.stringify(one) === JSON.stringify(other) },
  );

  protected updateShowFavorite(on: boolean): void {
    this.favStarOn.set(on);
    this.firstLeague.set(undefined);
    if (!on) return;
    const ids = this.favorites.getFavoritePMIdsForOffer().toSorted((a, b) => a - b);
    this.favoritesRequest.set({ ids, filter: this.filter() });
    if (this.favoriteOffer.hasFailed()) this.favoriteOffer.reload();
  }

  private loadFavorites({ ids, filter }: FavoritesRequest) {
    return ids.length
      ? this.prematch.getOfferForSportFavorite(this.sportId, filter, ids)
      : of({ esMatches: [] });
  }
}

export const LeaguesPageModule: Routes = [{ path: '', component: LeaguesPage }];
