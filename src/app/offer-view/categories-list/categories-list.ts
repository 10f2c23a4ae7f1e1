/*
 * Turns two independent inputs into a menu of sports. The chosen time filter goes through the
 * loader to the categories service, and each sport of the response gets a favourite flag and a
 * link address. The current URL decides separately which sport counts as selected, and the last
 * one is carried over from navigation to navigation.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { NEVER, scan } from 'rxjs';
import { Ga4ProductList } from '../../analytics/analytics-events';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { TranslationsService } from '../../core/texts/translations-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { CategoriesService } from '../../offer-data/prematch/categories-service';
import type { OfferCategory } from '../../offer-data/prematch/offer-category';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { MenuEntry } from '../../shared-ui/menu-entry/menu-entry';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { offerList } from '../offer-list';

/** The sports of the pre-match offer with the number of their matches, the user's favourites first. */
@Component({
  selector: 'qz-categories-list',
  imports: [EmptyState, Failure, MenuEntry, RouterLink, SkeletonRows, TranslatePipe],
  templateUrl: './categories-list.html',
  styleUrl: './categories-list.css',
})
export class CategoriesList {
  /** Every new value reloads the sports. */
  readonly filterParams = input<OfferFilter>();

  private readonly categories = inject(CategoriesService);
  private readonly favorites = inject(FavoriteService);
  private readonly filters = inject(FilterParamsService);
  private readonly offerNav = inject(OfferNavService);
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly navigation = inject(NavService);
  private readonly route = inject(ActivatedRoute);
  private readonly translations = inject(TranslationsService);
  private readonly viewType = inject(ViewTypeService).viewType;

  /**
   * The name differs for each time, so 3 hours gives "sports-hour-3" and the filter for everything
   * gives "sports-all-null".
   */
  protected readonly response = offerList(
    () => `sports-${this.filterParams()?.type}-${this.filterParams()?.child}`,
    () => this.load(this.filterParams()),
  );
  protected readonly sports = computed(() => {
    const sports = this.response.value()?.categories ?? [];
    const isFavorite = ({ id }: OfferCategory) => this.favorites.sportFavoriteSet.has(id);
    // Sorting is stable: favourites move to the front, and both groups keep the order of the
    // response. A, B, C with B as the favourite becomes B, A, C.
    return sports
      .map((sport) => ({ ...sport, isFavorite: isFavorite(sport), address: this.addressOf(sport) }))
      .toSorted((a, b) => Number(b.isFavorite) - Number(a.isFavorite));
  });
  /**
   * The sport of the page next to this list. Top matches, favourites and contests have none; other pages without
   * a sport keep the last one.
   */
  protected readonly selectedSport = toSignal(
    this.navigation
      .getCurrentRouteUrlAsObservable()
      .pipe(scan((previous: string | null) => this.sportOfPage(previous), null)),
  );

  protected report(sport: OfferCategory): void {
    this.analytics.reportFilteredList(Ga4ProductList.LEAGUE, String(sport.id));
  }

  protected toggleFavorite(sport: OfferCategory): void {
    this.favorites.addOrRemoveSportFavorite(String(sport.id));
  }

  /**
   * The leading slash makes the address absolute for a router link, whatever page is open.
   */
  private addressOf(sport: OfferCategory): string {
    return `/${this.offerNav.getSportOfferRoute(String(sport.id))}`;
  }

  private load(filter: OfferFilter | undefined) {
    // Without a filter this neither emits nor fails, so the list keeps waiting until the parent
    // sets one.
    if (!filter) return NEVER;
    // Compared by identity, so an equal copy also counts as another filter and is passed on.
    if (filter !== this.filters.getSelectedFilter()) this.filters.changeFilter(filter);
    return this.categories.getFilteredCategories(filter);
  }

  /**
   * Runs once per emitted URL with its own last result. After sport 5, a page without a sport
   * still gives 5; favourites then give null, and a further page without a sport stays at null
   * because the 5 is forgotten. The view type is read untracked here, so a change of it shows only
   * at the next URL.
   */
  private sportOfPage(previous: string | null): string | null {
    if (this.viewType() !== 'DESKTOP') return null;
    const { FAVORITES, CONTEST } = AppNavigationRoutes;
    const isPageWithoutSport =
      this.navigation.isLeftMenuTopPrematchSelected() ||
      [FAVORITES, CONTEST].some((path) => this.navigation.isCurrentRoute(path));
    // Must come before the fallback below, which would otherwise keep the previous sport on these
    // pages.
    if (isPageWithoutSport) return null;
    return (this.route.snapshot.firstChild?.params['sportId'] as string | undefined) ?? previous;
  }
}
