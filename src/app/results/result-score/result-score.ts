/*
 * Shows one column of the score and highlights a side whose value has just changed. The inputs
 * feed two separate paths: `cell` decides on the texts and the visibility, and a timer for each
 * side controls its highlight.
 */
import { Component, computed, input } from '@angular/core';
import type { ScoreValue } from '../../live/live-score';
import { recentlyChanged } from '../recently-changed';
import { scoreCell } from '../result-columns';

/** A column of the score: optional icon, home value, and away value below it. */
@Component({
  selector: 'qz-result-score',
  template: `
    <ng-content />
    <span [class]="'results-list-score-item animated ' + (homeChanged() ? 'on flipInX' : 'off')">
      {{ cell().home }}
    </span>
    <span [class]="'results-list-score-item animated ' + (awayChanged() ? 'on flipInX' : 'off')">
      {{ cell().away }}
    </span>
  `,
  styleUrl: './result-score.css',
  host: { '[class.display-none]': '!cell().isShown' },
})
export class ResultScore {
  readonly homeValue = input<ScoreValue>();
  readonly awayValue = input<ScoreValue>();
  readonly showZero = input<boolean | undefined>(false);
  readonly showUnknown = input<boolean | undefined>(false);

  protected readonly cell = computed(() =>
    scoreCell({
      home: this.homeValue(),
      away: this.awayValue(),
      showZero: this.showZero(),
      showUnknown: this.showUnknown(),
    }),
  );
  /**
   * Compares the raw inputs and not the shown text, so 3 to -1 is a change too. The call creates
   * an effect, so it needs the injection context of a field initializer.
   */
  protected readonly homeChanged = recentlyChanged(this.homeValue);
  protected readonly awayChanged = recentlyChanged(this.awayValue);
}
