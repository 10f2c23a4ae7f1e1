import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import type { BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { LiveHelperService } from '../../offer-data/live/live-helper-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { SpecifiersService } from '../../offer-data/odds/specifiers-service';
import { BetLines } from '../../offer-view/bet-lines/bet-lines';
import { scrollToFirstMarketOnChange } from '../../offer-view/scroll-to-first-market';
import type { PositionedGroup } from '../../offer-view/market-blocks';
import { MarketGroup } from '../../offer-view/market-group/market-group';
import { renderInBatches } from '../../shared-ui/render-in-batches';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { liveLock } from '../live-lock';
import type { LiveMarketCell, LiveMarketRow } from '../live-market';
import { LiveMarketOdds } from '../live-market-odds/live-market-odds';
import { LiveTaps } from '../live-taps';
import { inPageOrder, marketBlocks, availableBetLines } from './live-market-blocks';

const LIST_POSITION = { matchListCategory: Ga4ListCategory.SPECIAL, matchIndexFromList: 0 };

/** All markets of a running match, the pinned ones first. */
@Component({
  selector: 'qz-live-bets-special',
  imports: [BetLines, EmptyState, LiveMarketOdds, MarketGroup, TranslatePipe],
  templateUrl: './live-bets-special.html',
  styleUrl: './live-bets-special.css',
})
export class LiveBetsSpecial {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly selectedLine = signal<number | string | null>(null);
  protected readonly locked = liveLock(this.liveMatch);
  protected readonly lines = computed(() => {
    this.catalogue.betPicks.version();
    return availableBetLines(this.catalogue.betPicks.data?.betLines ?? [], this.groups(), this.odds());
  });
  protected readonly blocks = computed(() => {
    const line = this.selectedLine();
    return inPageOrder(this.groups())
      .filter(({ group }) => line === null || group.lineCode === line)
      .flatMap((positioned) => marketBlocks(this.liveMatch(), this.odds(), positioned, this.catalogue));
  });
  protected readonly rendered = renderInBatches(this.blocks, ({ key }) => key);

  private readonly live = inject(LiveMessageProcessorService);
  private readonly favorites = inject(FavoriteService);
  private readonly taps = inject(LiveTaps);
  private readonly catalogue = {
    betPicks: inject(BetPickService),
    liveOdds: inject(LiveHelperService),
    captions: inject(SpecifiersService),
    lines: inject(SpecifiersService),
  };
  private readonly odds = computed(() => this.live.getLiveBetMap(this.liveMatch().matchCode));
  private readonly phase = computed(() => this.live.getLiveResults(this.liveMatch().matchCode)?.phase);
  private readonly sport = computed(() => this.liveMatch().sport);
  private readonly groups = computed((): PositionedGroup[] => {
    const { betPicks } = this.catalogue;
    betPicks.version();
    const sport = this.sport();
    const positions = betPicks.getLiveSpecialBetPickGroupPositionList(sport, this.phase()) ?? [];
    return positions.flatMap((position) => {
      const group = betPicks.getBetPickGroupByKey(position.betPickGroupId);
      return group
        ? [{ group, position, isPinned: this.favorites.isLiveGroupFav(sport, String(group.id)) }]
        : [];
    });
  });

  constructor() {
    scrollToFirstMarketOnChange(this.selectedLine);
  }

  protected togglePin(group: BetPickGroup): void {
    this.favorites.addOrRemoveLiveGroupFavorite(this.sport(), String(group.id));
  }

  protected tap(group: BetPickGroup, row: LiveMarketRow, { tipType, oddValue }: LiveMarketCell): void {
    if (this.locked() || !oddValue) return;
    this.taps.tap(this.liveMatch(), tipType, row.specValue, group, LIST_POSITION);
  }
}
