import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { FavoriteHandlerService } from '../../offer-data/favourites/favorite-handler-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { BetPickGroupFilterDesktop } from '../../offer-view/bet-pick-group-filter-desktop/bet-pick-group-filter-desktop';
import { EsMatchTop } from '../../offer-view/es-match-top/es-match-top';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { SkinElements } from '../../shared-ui/skin-elements';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { titleWithTime } from '../title-with-time';

/** The user's favourite matches, grouped by sport. */
@Component({
  selector: 'qz-favorites',
  imports: [
    BetPickGroupFilterDesktop,
    EmptyState,
    EsMatchTop,
    Failure,
    SkinElements,
    Page,
    SkeletonRows,
    TranslatePipe,
  ],
  template: `
    <qz-page
      showBack
      [title]="titleWithTime('global.favorites' | translate, filter())"
      (scrollEnd)="analytics.setScrollEventSubject()"
    >
      <qz-favorite-matches>
        @for (block of blocks(); track block.sport) {
          <qz-betpickgroup-filter-desktop [sport]="block.sport" />
          @for (match of block.matches; track match.id) {
            <qz-es-match-top
              [esMatch]="match"
              [column]="1"
              [category]="category"
              [matchIndexFromList]="$index"
            />
          }
        } @empty {
          @if (state() === 'loading') {
            <qz-skeleton-rows matches />
          } @else if (state() === 'failed') {
            <qz-failure message="offer.failed" (retry)="favorites.reload()" />
          } @else if (areFavoritesHidden()) {
            <qz-empty-state
              [message]="'no_matches_for_selected_filter' | translate"
              [action]="'menu.offer' | translate"
              (act)="open('OFFER')"
            />
          } @else if (areFavoritesLoaded()) {
            <qz-empty-state
              [message]="'global_filter-no-results' | translate"
              [action]="'title.top_matches' | translate"
              (act)="open('TOP_OFFER')"
            />
          }
        }
      </qz-favorite-matches>
    </qz-page>
  `,
})
export class Favorites {
  protected readonly category = Ga4ListCategory.FAVORITE;
  protected readonly favorites = inject(FavoriteHandlerService);
  protected readonly state = this.favorites.loadState;
  private readonly storedFavorites = inject(FavoriteService);
  /** Until the stored favourites have been read, it isn't known whether there are any. */
  protected readonly areFavoritesLoaded = toSignal(this.storedFavorites.getMatchFavoritesReadyAsObservable());
  protected readonly filter = toSignal(inject(FilterParamsService).currentFilter, { requireSync: true });
  /** Whether the time filter, which is set on the offer page, hides the favourites. */
  protected readonly areFavoritesHidden = computed(
    () => this.filter().type !== 'all' && this.storedFavorites.getFavoritePMIdsForOffer().length > 0,
  );
  protected readonly titleWithTime = titleWithTime;
  protected readonly blocks = computed(() => {
    this.reloads();
    const sports = this.favorites.getSportsForFavoriteMatches(this.favorites.getFavoriteMatches());
    const matches = this.favorites.getFavoriteMatchesMap(sports);
    return sports.map(({ sport }) => ({ sport, matches: matches?.get(sport) ?? [] }));
  });

  private readonly nav = inject(NavController);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly reloads = toSignal(this.favorites.getReloadFavMatchesAsObs(), { equal: () => false });

  protected open(page: 'OFFER' | 'TOP_OFFER'): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes[page]}`);
  }
}

export const FavoritesPageModule: Routes = [{ path: '', component: Favorites }];
