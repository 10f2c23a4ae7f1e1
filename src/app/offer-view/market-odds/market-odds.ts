import { Component, input } from '@angular/core';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import type { MarketRow } from '../market-row';
import { Odd } from '../odd/odd';
import { SpecialValueColumn } from '../special-value-column/special-value-column';

/** The odds of one market of a match in a row, with the line before, between or after them. */
@Component({
  selector: 'qz-market-odds',
  imports: [Odd, SpecialValueColumn],
  template: `
    @if (row().linePosition === 'L') {
      <qz-special-value-column [columnCount]="row().cellCount" [specialValue]="row().line" />
    }
    @for (cell of row().cells; track $index) {
      <qz-odd
        [attr.class]="'odd-col oddColCount' + row().cellCount"
        [oddValue]="cell.oddValue"
        [sport]="match().sport"
        [matchCode]="match().matchCode"
        [match]="match()"
        [tipTypeCode]="cell.tipTypeCode"
        [specValue]="cell.specValue"
        [showSpecVal]="row().showSpecVal"
        [displaySpecifiers]="cell.displaySpecifiers"
        [betPickGroup]="row().group"
        [matchListCategory]="category()"
        [matchIndexFromList]="matchIndexFromList()"
      />
      @if (row().linePosition === 'C' && $first) {
        <qz-special-value-column [columnCount]="row().cellCount" [specialValue]="row().line" />
      }
    }
    @if (row().linePosition === 'R') {
      <qz-special-value-column [columnCount]="row().cellCount" [specialValue]="row().line" />
    }
  `,
  host: { class: 'odds-row' },
})
export class MarketOdds {
  readonly match = input.required<EsMatch>();
  readonly row = input.required<MarketRow>();
  readonly category = input<string | null>();
  readonly matchIndexFromList = input<number | null>();
}
