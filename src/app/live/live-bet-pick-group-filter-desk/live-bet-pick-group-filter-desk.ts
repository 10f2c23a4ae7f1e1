import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { TranslationsService } from '../../core/texts/translations-service';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { cellCount } from '../../offer-data/catalogue/odds-cells';
import { SpecifiersService } from '../../offer-data/odds/specifiers-service';

const ALL = 'all';

/** Header of a sport in the desktop's live list, with the names of the markets above their odds. */
@Component({
  selector: 'qz-live-betpickgroup-filter-desk',
  template: `
    @if (groups().length) {
      <strong>{{ sportName() }}</strong>
      @for (group of groups(); track group.id) {
        <button
          type="button"
          [class]="'page-toolbar--groups oddsGroupCount-' + group.cells + ' oddsGroupIndex-' + ($index + 1)"
          [class.selected]="selectedColumn() === $index + 1"
          (click)="updateColumn($index + 1)"
        >
          {{ group.name }}
        </button>
      }
    }
  `,
  styleUrl: '../../offer-view/bet-pick-group-filter-desktop/bet-pick-group-filter-desktop.css',
  host: { class: 'qz-stays page-strip page-strip--dark' },
})
export class LiveBetPickGroupFilterDesk {
  readonly selectedSport = input<string | null>();
  readonly column = input<number>();
  readonly selectedColumnOutput = output<number>();

  protected readonly selectedColumn = linkedSignal(() => this.column() ?? 1);
  protected readonly sportName = computed(() => {
    const sport = this.selectedSport() || ALL;
    return sport === ALL
      ? this.translate.instant('global.sports_all')
      : this.translations.getSportName(sport);
  });
  protected readonly groups = computed(() => {
    this.betPicks.version();
    const positions = this.betPicks.getLiveTopBetPickGroupPositionList(
      this.selectedSport() || ALL,
      'DEFAULT',
    );
    return (positions ?? []).slice(0, 3).flatMap((position) => {
      const group = this.betPicks.getBetPickGroupByKey(position.betPickGroupId);
      const name = this.captions.getBetPickOrGroupName(group?.name, ' ', '', '', '');
      return group ? [{ id: group.id, name, cells: cellCount(position, group) }] : [];
    });
  });
  private readonly betPicks = inject(BetPickService);
  private readonly captions = inject(SpecifiersService);
  private readonly translations = inject(TranslationsService);
  private readonly translate = inject(TranslateService);

  protected updateColumn(column: number): void {
    this.selectedColumn.set(column);
    this.selectedColumnOutput.emit(column);
  }
}
