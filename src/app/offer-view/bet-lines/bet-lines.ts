import { Component, input, model, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

interface Line {
  readonly code: number | string;
  readonly name: string;
}

/**
 * Buttons for the bet lines of a match. These are groups of markets, such as "Totals", unlike the line of a single
 * market, such as 2.5 goals. One bet line is selected, or all.
 */
@Component({
  selector: 'qz-bet-lines',
  imports: [TranslatePipe],
  template: `
    @if (isIncomplete()) {
      <button type="button" class="icon-warning" (click)="retry.emit()">
        {{ 'match.load_missing_odds' | translate }}
      </button>
    }
    <button
      type="button"
      [class.selected]="selectedLine() === null"
      [attr.aria-pressed]="selectedLine() === null"
      (click)="selectedLine.set(null)"
    >
      {{ 'betLines.all' | translate }}
    </button>
    @for (line of lines(); track line.code) {
      <button
        type="button"
        [class.selected]="selectedLine() === line.code"
        [attr.aria-pressed]="selectedLine() === line.code"
        (click)="selectedLine.set(line.code)"
      >
        {{ line.name }}
      </button>
    }
  `,
  styleUrl: '../bet-pick-group-filter/bet-pick-group-filter.css',
  host: { role: 'group' },
})
export class BetLines {
  readonly lines = input.required<readonly Line[]>();
  /** Code of the selected bet line, or `null` for all. */
  readonly selectedLine = model<number | string | null>(null);
  /** Set if some bet lines failed to load. Adds a button for a retry. */
  readonly isIncomplete = input(false);
  readonly retry = output<void>();
}
