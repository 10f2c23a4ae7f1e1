import { Component, inject, input, output } from '@angular/core';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { BetPickGroupFilterDesktop } from '../bet-pick-group-filter-desktop/bet-pick-group-filter-desktop';
import { BetPickGroupFilter } from '../bet-pick-group-filter/bet-pick-group-filter';
import { SportFilter } from '../sport-filter/sport-filter';

/** What narrows a pre-match list: its sports, and below them the markets of the chosen one. */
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
  // The names of the markets stick to the top of the whole page.
  styles: ':host { display: contents }',
})
export class ListFilter {
  readonly sports = input<readonly string[] | null>();
  readonly sport = input<string | null>();
  /** Another value begins with the first market again. */
  readonly list = input<unknown>();
  /** A list without matches needs no markets. */
  readonly isEmpty = input(false);
  /** Null for all; also for a tap on the sport that is chosen already. */
  readonly sportSelected = output<string | null>();
  readonly columnSelected = output<number>();
  /** Whether the bar shows the user's starred markets alone. */
  readonly starredMarkets = output<boolean>();

  protected readonly viewType = inject(ViewTypeService).viewType;
}
