import { Component, computed, effect, inject, input, output } from '@angular/core';
import { TranslationsService } from '../../core/texts/translations-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { cellCount } from '../../offer-data/catalogue/odds-cells';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';

/** Header of a list: the sport, and the name of each market above its odds. Phones show only one market. */
@Component({
  selector: 'qz-betpickgroup-filter-desktop',
  template: `
    @if (groups().length) {
      <strong>{{ sportName() }}</strong>
      @for (group of groups(); track group.id) {
        <span
          [class]="'page-toolbar--groups oddsGroupCount-' + group.cells + ' oddsGroupIndex-' + ($index + 1)"
        >
          {{ group.name }}
        </span>
      }
    }
  `,
  styleUrl: './bet-pick-group-filter-desktop.css',
  host: { class: 'qz-stays' },
})
export class BetPickGroupFilterDesktop {
  readonly location = input('');
  readonly sport = input<string | null>();
  readonly columnOutput = output<number>();
  readonly favOutput = output<boolean>();

  protected readonly sportName = computed(() => this.translations.getSportName(this.sport() ?? ''));
  protected readonly groups = computed(() => {
    this.betPicks.version();
    const isNarrow =
      this.viewType() === 'MOBILE' || this.navigation.isLikeCurrentRoute(AppNavigationRoutes.HOME);
    return (this.betPicks.getPMTopBetPickGroupPositionList(this.sport(), 'DEFAULT') ?? [])
      .slice(0, isNarrow ? 1 : 3)
      .flatMap((position) => {
        const group = this.betPicks.getBetPickGroupByKey(position.betPickGroupId);
        if (!group) return [];
        const name = this.captions.getBetPickOrGroupName(group.name, ' ', '', '', '');
        return [{ id: group.id, name, cells: cellCount(position, group), position }];
      });
  });
  private readonly betPicks = inject(BetPickService);
  private readonly captions = inject(PrematchBetService);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly translations = inject(TranslationsService);
  private readonly navigation = inject(NavService);

  constructor() {
    effect(() => {
      const [first] = this.groups();
      if (this.sport() && first) this.columnOutput.emit(first.position.columnPosition);
    });
  }
}
