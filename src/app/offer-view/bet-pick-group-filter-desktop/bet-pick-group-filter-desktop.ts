import { Component, computed, effect, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslationsService } from '../../core/texts/translations-service';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { cellCount } from '../../offer-data/catalogue/odds-cells';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';

/** The head of a desktop list: the sport, and the name of each market over its own odds. */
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
})
export class BetPickGroupFilterDesktop {
  readonly location = input('');
  readonly sport = input<string | null>();
  readonly columnOutput = output<number>();
  readonly favOutput = output<boolean>();

  protected readonly sportName = computed(() => {
    this.sportsReady();
    return this.translations.getSportName(this.sport() ?? '');
  });
  protected readonly groups = computed(() => {
    this.betPicks.edition();
    const isHome = this.navigation.isLikeCurrentRoute(AppNavigationRoutes.HOME);
    return (this.betPicks.getPMTopBetPickGroupPositionList(this.sport(), 'DEFAULT') ?? [])
      .slice(0, isHome ? 1 : 3)
      .flatMap((place) => {
        const group = this.betPicks.getBetPickGroupByKey(place.betPickGroupId);
        return group ? [{ id: group.id, name: group.name, cells: cellCount(place, group), place }] : [];
      });
  });
  private readonly betPicks = inject(BetPickService);
  private readonly translations = inject(TranslationsService);
  private readonly navigation = inject(NavService);
  private readonly sportsReady = toSignal(this.translations.isSportDataReady());

  constructor() {
    effect(() => {
      const [first] = this.groups();
      if (this.sport() && first) this.columnOutput.emit(first.place.columnPosition);
    });
  }
}
