import {
  Component,
  afterRenderEffect,
  computed,
  inject,
  input,
  untracked,
  viewChildren,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { CategoriesService } from '../../offer-data/prematch/categories-service';
import { offerList } from '../../offer-view/offer-list';
import { OfferNavService } from '../../routing/offer-nav-service';
import { createAddressUpdater } from '../../routing/address-updater';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { LeaguesAccordion, type SelectedLeague } from '../leagues-accordion/leagues-accordion';

/** Leagues of a sport or with a promo tag, the user's favourites first. Each can be expanded. */
@Component({
  selector: 'qz-leagues-list',
  imports: [EmptyState, Failure, LeaguesAccordion, SkeletonRows, TranslatePipe],
  templateUrl: './leagues-list.html',
})
export class LeaguesList {
  readonly sportId = input<string>();
  /** Shows the leagues of all sports that have this promo tag. */
  readonly tagId = input<string>();
  readonly column = input(1);
  /** Id of a league that is expanded as soon as the list has loaded. */
  readonly firstLeague = input<string>();

  protected readonly filterParams = toSignal(inject(FilterParamsService).currentFilter, {
    requireSync: true,
  });
  /** A change of the time filter reloads the leagues of a sport, but not those of a tag. */
  protected readonly list = computed(() => {
    const tag = this.tagId();
    const { type, child } = tag ? untracked(this.filterParams) : this.filterParams();
    const name = tag ? `promo-${tag}` : `leagues-${this.sportId()}`;
    return `${name}-${type}-${child}`;
  });
  protected readonly response = offerList(this.list, () => this.loadLeagues());
  protected readonly leagues = computed(() => {
    const categories = this.response.value()?.categories ?? [];
    const leagues = this.tagId() ? categories.flatMap(({ children }) => children ?? []) : categories;
    return leagues
      .map((league) => ({ league, isFavorite: this.favorites.leagueFavoriteSet.has(league.id) }))
      .toSorted((a, b) => Number(b.isFavorite) - Number(a.isFavorite));
  });

  private readonly categories = inject(CategoriesService);
  private readonly favorites = inject(FavoriteService);
  private readonly offerNav = inject(OfferNavService);
  private readonly showAddress = createAddressUpdater();
  private readonly blocks = viewChildren(LeaguesAccordion);

  constructor() {
    const opening = afterRenderEffect(() => {
      const firstBlock = this.blocks().find(({ league }) => String(league().id) === this.firstLeague());
      if (!firstBlock && (this.response.isLoading() || this.response.hasFailed())) return;
      opening.destroy();
      untracked(() => firstBlock?.toggleSection());
    });
  }

  /** The address contains the league that was expanded last, until all are collapsed. */
  protected selectLeague(league?: SelectedLeague): void {
    const sport = this.sportId();
    if (!sport) return;
    if (league) {
      const { leagueName, leagueId } = league;
      this.showAddress(`/${this.offerNav.getLeagueOfferRoute(sport, leagueName, leagueId)}`);
    } else if (!this.blocks().some((block) => block.isOpen())) {
      this.showAddress(`/${this.offerNav.getSportOfferRoute(sport)}`);
    }
  }

  private loadLeagues() {
    const filter = this.filterParams();
    const tag = this.tagId();
    return tag
      ? this.categories.getCategoriesForPromoTag(tag, filter)
      : this.categories.getCategoryTreeForLeague(this.sportId() ?? '', filter);
  }
}
