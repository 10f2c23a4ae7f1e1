import { Component, computed, inject, input, output } from '@angular/core';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { SpecifiersService } from '../../offer-data/odds/specifiers-service';

/** Selects the market that every row of the live list shows on a phone. */
@Component({
  selector: 'qz-live-betpickgroup-filter',
  template: `
    @for (name of names(); track $index) {
      <button
        type="button"
        [class.selected]="column() === $index + 1"
        [attr.aria-pressed]="column() === $index + 1"
        (click)="selectedColumnOutput.emit($index + 1)"
      >
        {{ name }}
      </button>
    }
  `,
  styleUrl: '../../offer-view/bet-pick-group-filter/bet-pick-group-filter.css',
  host: { role: 'group', '[class.empty]': '!names().length' },
})
export class LiveBetPickGroupFilter {
  readonly selectedSport = input<string | null>();
  /** Starts at 1. */
  readonly column = input(1);
  readonly selectedColumnOutput = output<number>();

  protected readonly names = computed(() => {
    this.betPicks.version();
    const sport = this.selectedSport();
    const positions = sport ? this.betPicks.getLiveTopBetPickGroupPositionList(sport, 'DEFAULT') : null;
    return (positions ?? []).map(({ betPickGroupId }) => {
      const name = this.betPicks.getBetPickGroupByKey(betPickGroupId)?.name;
      return this.captions.getBetPickOrGroupName(name, ' ', '', '', '') ?? '';
    });
  });
  private readonly betPicks = inject(BetPickService);
  private readonly captions = inject(SpecifiersService);
}
