import { Component, type OnInit, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import type { OfferFilter } from '../../../core/offer/filter-parameters';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { KeroService } from '../../../live/flash-bets/kero-service';
import { FavoriteHandlerService } from '../../../offer-data/favourites/favorite-handler-service';
import { CategoriesFilter } from '../../../offer-view/categories-filter/categories-filter';
import { CategoriesList } from '../../../offer-view/categories-list/categories-list';
import { CategoriesPromoList } from '../../../offer-view/categories-promo-list/categories-promo-list';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { NavService } from '../../../routing/nav-service';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';

/** The whole pre-match offer: by promo tag, the user's favourites, and by sport, all in one time filter. */
@Component({
  selector: 'qz-offer-tree',
  imports: [CategoriesFilter, CategoriesList, CategoriesPromoList, MenuEntry, RouterLink, TranslatePipe],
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
  protected readonly kero = toSignal(inject(KeroService).getPrematchEventsUpdatedAsObservable());
  protected readonly keroDeskEnabled = inject(ParameterUtils).isIcParameterOn('kero.enableDeskMultiView');
  protected readonly tags =
    inject(ParameterUtils)
      .getParameterValue<string>('VUDO_PREMATCH_PROMO_TAGS')
      ?.split('#')
      .filter(Boolean) ?? [];
  protected readonly favoritesAddress = `/${AppNavigationRoutes.FAVORITES}`;
  protected readonly keroAddress = `/${AppNavigationRoutes.KERO_SPORTS}`;

  private readonly filter = viewChild.required(CategoriesFilter);

  ngOnInit(): void {
    this.filter().loadFilterData(true);
  }

  protected hasKeroEvents(): boolean {
    return this.keroDeskEnabled && Object.keys(this.kero() ?? {}).length > 0;
  }
}
