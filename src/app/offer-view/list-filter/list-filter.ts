import { Component, inject, input, output } from '@angular/core';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { BetPickGroupFilterDesktop } from '../bet-pick-group-filter-desktop/bet-pick-group-filter-desktop';
import { BetPickGroupFilter } from '../bet-pick-group-filter/bet-pick-group-filter';
import { SportFilter } from '../sport-filter/sport-filter';

/** Filters of a pre-match list: its sports, and below them the markets of the selected sport. */
@Component({
  selector: 'qz-list-filter',
  imports: [BetPickGroupFilter, BetPickGroupFilterDesktop, SportFilter],
  template: `
    <qz-sport-filter
      [sports]="sports()"
      [selectedSport]="sport()"
      (selectedSportOutput)="sportSelected.emit($event)"
    />
    @if (viewType() === 'MOBILE') {
      <qz-betpickgroup-filter
        [hidden]="isEmpty()"
        [sport]="sport()"
        [list]="list()"
        (columnOutput)="columnSelected.emit($event)"
        (favOutput)="starredMarkets.emit($event)"
      />
    } @else if (sport()) {
      <qz-betpickgroup-filter-desktop [sport]="sport()" (columnOutput)="columnSelected.emit($event)" />
    }
  `,
  // Without a box of its own, the market names can stick to the top of the whole page.
  styles: ':host { display: contents }',
})
export class ListFilter {
  readonly sports = input<readonly string[] | null>();
  readonly sport = input<string | null>();
  /** A new value resets the selection to the first market. */
  readonly list = input<unknown>();
  /** Hides the markets if the list has no matches. */
  readonly isEmpty = input(false);
  /** `null` for all sports. Also emits if the user taps the selected sport again. */
  readonly sportSelected = output<string | null>();
  readonly columnSelected = output<number>();
  /** Whether only the markets are shown that the user has starred. */
  readonly starredMarkets = output<boolean>();

  protected readonly viewType = inject(ViewTypeService).viewType;
}
