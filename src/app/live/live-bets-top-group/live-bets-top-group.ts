import { Component, computed, inject, input } from '@angular/core';
import type { BetPickGroupPosition } from '../../offer-data/catalogue/bet-page-layout';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { LiveHelperService } from '../../offer-data/live/live-helper-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { SpecifiersService } from '../../offer-data/odds/specifiers-service';
import { SpecialValueColumn } from '../../offer-view/special-value-column/special-value-column';
import { type LiveMarketCell, chosenLine, liveMarketRow } from '../live-market';
import { LiveOdd } from '../live-odd/live-odd';
import { LiveTaps } from '../live-taps';

/** One market of a running match in a list, at the line that its place in the layout chooses. */
@Component({
  selector: 'qz-live-bets-top-group',
  imports: [LiveOdd, SpecialValueColumn],
  template: `
    @if (row(); as market) {
      @if (market.linePlace === 'L') {
        <qz-special-value-column [columnCount]="market.cellCount" [specialValue]="market.line" />
      }
      @for (cell of market.cells; track cell.tipType) {
        <div [class]="'odd-col oddColCount' + market.cellCount">
          <qz-live-odd
            [oddCode]="cell.tipType"
            [tipTypeCode]="cell.tipType"
            [matchCode]="liveMatch().matchCode"
            [liveBetPickCode]="cell.liveBetPickCode"
            [specValue]="market.specValue"
            [oddValue]="cell.oddValue"
            [caption]="cell.caption"
            [label]="cell.label"
            [locked]="locked()"
            [displaySpecialValue]="market.linePlace === 'I'"
            [displaySpecifiers]="cell.displaySpecifiers"
            (click)="tap(cell)"
          />
        </div>
        @if (market.linePlace === 'C' && $first) {
          <qz-special-value-column [columnCount]="market.cellCount" [specialValue]="market.line" />
        }
      }
      @if (market.linePlace === 'R') {
        <qz-special-value-column [columnCount]="market.cellCount" [specialValue]="market.line" />
      }
    }
  `,
  host: { class: 'live-bets odds-row' },
})
export class LiveBetsTopGroup {
  readonly betPickGroupPosition = input.required<BetPickGroupPosition>();
  readonly liveMatch = input.required<LiveHeader>();
  readonly locked = input(false);
  readonly category = input<string | null>();
  readonly matchIndexFromList = input<number | null>();

  protected readonly row = computed(() => {
    const [group, place, match] = [this.group(), this.betPickGroupPosition(), this.liveMatch()];
    if (!group) return null;
    const odds = this.live.getLiveBetMap(match.matchCode);
    const line = chosenLine(odds, group, place, this.catalogue);
    return liveMarketRow(match, odds, group, place, line, this.catalogue);
  });
  private readonly group = computed(() => {
    this.catalogue.betPicks.edition();
    return this.catalogue.betPicks.getBetPickGroupByKey(this.betPickGroupPosition().betPickGroupId);
  });
  private readonly catalogue = {
    betPicks: inject(BetPickService),
    liveOdds: inject(LiveHelperService),
    captions: inject(SpecifiersService),
  };
  private readonly live = inject(LiveMessageProcessorService);
  private readonly taps = inject(LiveTaps);

  protected tap({ tipType }: LiveMarketCell): void {
    const [group, row, category] = [this.group(), this.row(), this.category()];
    if (this.locked() || !group || !row) return;
    const index = this.matchIndexFromList();
    const position =
      category && index != null ? { matchListCategory: category, matchIndexFromList: index } : undefined;
    this.taps.tap(this.liveMatch(), tipType, row.specValue, group, position);
  }
}
