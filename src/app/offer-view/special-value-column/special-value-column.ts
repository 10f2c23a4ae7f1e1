import { Component, input } from '@angular/core';

/** The line of a market next to its odds, in a cell with the same width. */
@Component({
  selector: 'qz-special-value-column',
  template: `
    <div [class]="'odd-col oddColCount' + columnCount()">
      <span class="odd-btn special-value">{{ specialValue() }}</span>
    </div>
  `,
  styles: ':host { display: flex; flex: 1 1 0; min-width: 0; }',
})
export class SpecialValueColumn {
  readonly columnCount = input.required<number>();
  readonly specialValue = input<string | number | null>();
}
