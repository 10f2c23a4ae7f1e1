import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** One market on the page of a match: its name, a pin that keeps it at the top, and its rows of odds. */
@Component({
  selector: 'qz-match-special-group',
  imports: [TranslatePipe],
  template: `
    <div class="head">
      <h2>
        {{ name() }}
        @if (line()) {
          <b>{{ line() }}</b>
        }
      </h2>
      <button
        type="button"
        class="qz-icon-button icon-pin"
        [class.selected]="isPinned()"
        [attr.aria-label]="('match.pin_market' | translate) + ': ' + name()"
        [attr.aria-pressed]="isPinned()"
        (click)="pinned.emit()"
      ></button>
      <ng-content select="[groupAction]" />
    </div>
    <div class="rows"><ng-content /></div>
  `,
  styleUrl: './market-group.css',
})
export class MarketGroup {
  readonly name = input.required<string | null>();
  /** The line of the odds, if the header shows it. */
  readonly line = input<string | null>();
  readonly isPinned = input(false);
  readonly pinned = output<void>();
}
