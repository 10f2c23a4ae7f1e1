/*
 * Shows a single market of a running match and passes taps on its odds to the ticket logic. The
 * layout position leads to the group in the catalogue, the group and the current odds lead to a
 * line, and both together give the row that the template draws. These steps are computed signals,
 * so a new match or position rebuilds the row. A tap goes back with the line of the drawn row.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { BetPickGroupPosition } from '../../offer-data/catalogue/bet-page-layout';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { LiveHelperService } from '../../offer-data/live/live-helper-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import { SpecifiersService } from '../../offer-data/odds/specifiers-service';
import { type LiveMarketCell, type LiveMarketRow, chosenLine, liveMarketRow } from '../live-market';
import { LiveMarketOdds } from '../live-market-odds/live-market-odds';
import { LiveTaps } from '../live-taps';

/** One market of a running match in a list. The layout defines how its line is chosen. */
@Component({
  selector: 'qz-live-bets-top-group',
  imports: [LiveMarketOdds],
  template: `
    @if (row(); as market) {
      <qz-live-market-odds
        [liveMatch]="liveMatch()"
        [row]="market"
        [locked]="locked()"
        (tapped)="tap(market, $event)"
      />
    }
  `,
  host: { class: 'live-bets odds-row' },
})
export class LiveBetsTopGroup {
  readonly betPickGroupPosition = input.required<BetPickGroupPosition>();
  readonly liveMatch = input.required<LiveHeader>();
  readonly locked = input(false);
  readonly category = input<string | null>();
  /**
   * Counts only together with a category. The two describe where in a list the match was tapped.
   */
  readonly matchIndexFromList = input<number | null>();

  /**
   * Returns null while the catalogue does not have the group, and the template then draws nothing.
   * The fields used here are declared further down, which works because a computed runs only when
   * it is first read.
   */
  protected readonly row = computed(() => {
    const [group, position, match] = [this.group(), this.betPickGroupPosition(), this.liveMatch()];
    if (!group) return null;
    const odds = this.live.getLiveBetMap(match.matchCode);
    const line = chosenLine(odds, group, position, this.catalogue);
    return liveMarketRow(match, odds, group, position, line, this.catalogue);
  });
  private readonly group = computed(() => {
    // The returned version is not used. Reading it here ties the lookup to the catalogue version,
    // so a group that was missing at first is looked up again after a change.
    this.catalogue.betPicks.version();
    return this.catalogue.betPicks.getBetPickGroupByKey(this.betPickGroupPosition().betPickGroupId);
  });
  /**
   * Lines beside the odds and texts on the odds have different writers, so the two entries must
   * not be swapped.
   */
  private readonly catalogue = {
    betPicks: inject(BetPickService),
    liveOdds: inject(LiveHelperService),
    captions: inject(SpecifiersService),
    lines: inject(PrematchBetService),
  };
  private readonly live = inject(LiveMessageProcessorService);
  private readonly taps = inject(LiveTaps);

  /** Uses the line that the user saw. By now, another one may be the most balanced. */
  protected tap({ specValue }: LiveMarketRow, { tipType }: LiveMarketCell): void {
    const [group, category] = [this.group(), this.category()];
    // The odds component emits taps even when it is locked, so the lock has to be checked here.
    if (this.locked() || !group) return;
    const index = this.matchIndexFromList();
    // Index 0 is the first match of a list and must count, hence the comparison with null. An
    // empty category gives no position.
    const position =
      category && index != null ? { matchListCategory: category, matchIndexFromList: index } : undefined;
    void this.taps.tap(this.liveMatch(), tipType, specValue, group, position);
  }
}
