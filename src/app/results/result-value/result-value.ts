/*
 * Shows a card count, underlined for a while after it changes, and hides itself when the count has
 * no text.
 */
import { Component, computed, input } from '@angular/core';
import type { ScoreValue } from '../../live/live-score';
import { recentlyChanged } from '../recently-changed';
import { countCell } from '../result-columns';

/** Number of cards of one side. Hidden if there are none. */
@Component({
  selector: 'qz-result-value',
  template: `
    <span [class]="'live-res ' + (isChanged() ? 'on' : 'off')">{{ text() }}</span>
  `,
  styles: `
    :host {
      flex: none;
      min-width: 13px;
      padding-inline: 3px;
      border-radius: 2px;
      font-size: 11px;
      font-weight: 700;
      line-height: 16px;
      text-align: center;
    }

    :host(.display-none) {
      display: none;
    }

    .on {
      text-decoration: underline;
    }
  `,
  host: { '[class.display-none]': '!text()' },
})
export class ResultValue {
  readonly resValue = input<ScoreValue>();

  protected readonly text = computed(() => countCell(this.resValue()));
  /**
   * Uses the raw value, so the first card is highlighted if the count was 0 before, but not if it
   * was null or undefined.
   */
  protected readonly isChanged = recentlyChanged(this.resValue);
}
