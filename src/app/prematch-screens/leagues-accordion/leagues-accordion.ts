import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { NEVER, tap } from 'rxjs';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import type { OfferCategory } from '../../offer-data/prematch/offer-category';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { FavoriteStar } from '../../offer-view/favorite-star/favorite-star';
import { MatchList } from '../../offer-view/match-list/match-list';
import { offerList } from '../../offer-view/offer-list';

export interface SelectedLeague {
  readonly leagueId: string | number;
  readonly leagueName: string;
}

/** A league that expands to show its matches. They are requested every time it is expanded. */
@Component({
  selector: 'qz-leagues-accordion',
  imports: [FavoriteStar, MatchList, TranslatePipe],
  templateUrl: './leagues-accordion.html',
  styleUrl: './leagues-accordion.css',
  host: { '[id]': "'league_' + league().id" },
})
export class LeaguesAccordion {
  readonly league = input.required<OfferCategory>();
  readonly isFavorite = input(false);
  /** Missing in lists with leagues of all sports. The league itself has the sport then. */
  readonly sportId = input<string>();
  readonly filter = input.required<OfferFilter>();
  readonly column = input(1);
  readonly tagId = input<string>();
  /** A new value collapses the league. */
  readonly list = input<unknown>();
  /** Emits the league when its matches have loaded, and `undefined` when it is collapsed. */
  readonly leagueSelected = output<SelectedLeague | undefined>();

  readonly isOpen = linkedSignal<unknown, boolean>({ source: this.list, computation: () => false });
  protected readonly category = computed(() =>
    this.tagId() ? Ga4ListCategory.PROMO_KOR : Ga4ListCategory.LEAGUE,
  );

  private readonly prematch = inject(PrematchService);
  private readonly favorites = inject(FavoriteService);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sport = computed(() => this.sportId() ?? this.league().url ?? '');
  private readonly listKey = computed(() => {
    if (!this.isOpen()) return 'closed league';
    const { type, child } = untracked(this.filter);
    return `league-${this.sport()}-${this.league().id}-${type}-${child}`;
  });
  protected readonly offer = offerList(this.listKey, () => (this.isOpen() ? this.load() : NEVER));
  /** `true` from the tap until the matches have loaded. Later reloads must not scroll the page. */
  private isOpening = false;

  toggleSection(): void {
    this.isOpen.update((isOpen) => !isOpen);
    this.isOpening = this.isOpen();
    if (!this.isOpen()) this.leagueSelected.emit(undefined);
  }

  protected toggleFavorite(): void {
    this.favorites.addOrRemoveLeagueFavorite(this.league().id);
  }

  private load() {
    const { id, name } = this.league();
    return this.prematch.getLeagueOffer(this.sport(), id, this.filter()).pipe(
      tap(() => {
        if (!this.isOpening) return;
        this.isOpening = false;
        this.leagueSelected.emit({ leagueId: id, leagueName: name });
        afterNextRender(() => this.host.scrollIntoView({ behavior: 'smooth' }), { injector: this.injector });
      }),
    );
  }
}
