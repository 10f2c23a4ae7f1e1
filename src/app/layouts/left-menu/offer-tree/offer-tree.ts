import { Component, type OnInit, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import type { OfferFilter } from '../../../core/offer/filter-parameters';
import { FavoriteHandlerService } from '../../../offer-data/favourites/favorite-handler-service';
import { CategoriesFilter } from '../../../offer-view/categories-filter/categories-filter';
import { CategoriesList } from '../../../offer-view/categories-list/categories-list';
import { OfferSpecials } from '../../../offer-view/offer-specials/offer-specials';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { NavService } from '../../../routing/nav-service';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';

/**
 * Menu of the pre-match offer: promotions, the user's favourites and all sports, with one time filter for all.
 */
@Component({
  selector: 'qz-offer-tree',
  imports: [CategoriesFilter, CategoriesList, MenuEntry, OfferSpecials, RouterLink, TranslatePipe],
  templateUrl: './offer-tree.html',
})
export class OfferTree implements OnInit {
  private readonly favorites = inject(FavoriteHandlerService);
  private readonly navigation = inject(NavService);

  protected readonly fitlerParams = signal<OfferFilter | undefined>(undefined);
  protected readonly favoriteCount = toSignal(
    this.favorites.getReloadFavMatchesAsObs().pipe(map(() => this.favorites.getNumberOfFavoriteMatches())),
    { initialValue: 0 },
  );
  protected readonly isFavoritesPage = toSignal(
    this.navigation
      .getCurrentRouteUrlAsObservable()
      .pipe(map(() => this.navigation.isCurrentRoute(AppNavigationRoutes.FAVORITES))),
    { initialValue: false },
  );
  protected readonly favoritesAddress = `/${AppNavigationRoutes.FAVORITES}`;

  private readonly filter = viewChild.required(CategoriesFilter);

  ngOnInit(): void {
    this.filter().loadFilterData(true);
  }
}
