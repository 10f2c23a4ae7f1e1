import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import type { BetPickGroupPosition } from '../../../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup } from '../../../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../../../offer-data/favourites/favorite-service';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { scrollToFirstMarketOnChange } from '../../../offer-view/scroll-to-first-market';
import { MarketGroup } from '../../../offer-view/market-group/market-group';
import { MarketOdds } from '../../../offer-view/market-odds/market-odds';
import { renderInBatches } from '../../../shared-ui/render-in-batches';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { ListEnd } from '../../../shared-ui/list-end/list-end';
import { matchBlocks } from '../match-markets';
import { PlayersFilter } from '../players-filter/players-filter';

const FIRST_GROUPS = 10;
const MORE_GROUPS = 20;

/** The markets of a match, pinned ones first, or the duels of a super match. */
@Component({
  selector: 'qz-match-special-container',
  imports: [EmptyState, ListEnd, MarketGroup, MarketOdds, PlayersFilter, TranslatePipe],
  templateUrl: './match-special-container.html',
  styleUrl: './match-special-container.css',
})
export class MatchSpecialContainer {
  readonly match = input.required<EsMatch>();
  readonly groups =
    input.required<readonly { readonly group: BetPickGroup; readonly position: BetPickGroupPosition }[]>();
  /** A new value starts the list with its first markets again. */
  readonly filter = input<unknown>();
  readonly superMatchMatches = input<readonly EsMatch[]>([]);

  protected readonly category = Ga4ListCategory.SPECIAL;
  protected readonly loadStep = linkedSignal({ source: this.filter, computation: () => FIRST_GROUPS });
  protected readonly blocks = computed(() =>
    this.ordered()
      .slice(0, this.loadStep())
      .flatMap((positioned) => matchBlocks(this.match(), positioned, this.catalogue)),
  );
  protected readonly rendered = renderInBatches(this.blocks, ({ key }) => key);

  private readonly favorites = inject(FavoriteService);
  private readonly catalogue = { betPicks: inject(BetPickService), odds: inject(PrematchBetService) };
  private readonly ordered = computed(() => {
    const { sport } = this.match();
    return this.groups()
      .map((positioned) => ({
        ...positioned,
        isPinned: this.favorites.isPMGroupFav(sport, String(positioned.group.id)),
      }))
      .sort((one, other) => Number(other.isPinned) - Number(one.isPinned));
  });

  constructor() {
    scrollToFirstMarketOnChange(this.filter);
  }

  protected togglePin(group: BetPickGroup): void {
    this.favorites.addOrRemovePMGroupFavorite(this.match().sport, String(group.id));
  }

  protected showMore(): void {
    this.loadStep.update((count) => count + MORE_GROUPS);
  }
}
