/*
 * Draws a prepared market row: one button per cell, and the line where the layout wants it. The
 * line stands left of the odds for "L", right for "R" and after the first cell for "C". For "I"
 * each button shows it, and for other positions it is left to the parent.
 */
import { Component, input, output } from '@angular/core';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { SpecialValueColumn } from '../../offer-view/special-value-column/special-value-column';
import type { LiveMarketCell, LiveMarketRow } from '../live-market';
import { LiveOdd } from '../live-odd/live-odd';

/** Odds of a live market, with its line in the configured position. The parent arranges them in a row. */
@Component({
  selector: 'qz-live-market-odds',
  imports: [LiveOdd, SpecialValueColumn],
  template: `
    @let market = row();
    @if (market.linePosition === 'L') {
      <qz-special-value-column [columnCount]="market.cellCount" [specialValue]="market.line" />
    }
    @for (cell of market.cells; track cell.tipType) {
      @if (cell.oddValue || !hidePicksWithoutOdd()) {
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
            [displaySpecialValue]="market.linePosition === 'I'"
            [displaySpecifiers]="cell.displaySpecifiers"
            (click)="tapped.emit(cell)"
          />
        </div>
      }
      @if (market.linePosition === 'C' && $first) {
        <qz-special-value-column [columnCount]="market.cellCount" [specialValue]="market.line" />
      }
    }
    @if (market.linePosition === 'R') {
      <qz-special-value-column [columnCount]="market.cellCount" [specialValue]="market.line" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class LiveMarketOdds {
  readonly liveMatch = input.required<LiveHeader>();
  readonly row = input.required<LiveMarketRow>();
  /**
   * Only passed on to the buttons. Taps are emitted regardless, so the parent must check the lock
   * before it acts.
   */
  readonly locked = input(false);
  /**
   * Leaves out cells whose odd is null or 0. The column class still uses the full cell count, so
   * the remaining cells do not get a different one. The line in position "C" stays even if the
   * first cell is left out.
   */
  readonly hidePicksWithoutOdd = input(false);
  readonly tapped = output<LiveMarketCell>();
}
