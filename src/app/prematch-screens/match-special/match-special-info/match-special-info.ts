import { DatePipe } from '@angular/common';
import { Component, computed, inject, input, model, output } from '@angular/core';
import { BackButton } from '../../../chrome/back-button/back-button';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import type { BetLine } from '../../../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { BetLines } from '../../../offer-view/bet-lines/bet-lines';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { DUELS_PREFIX } from '../duels-prefix';

/** Teams, league and kick-off time of a match, and the bet lines that filter the markets below. */
@Component({
  selector: 'qz-match-special-info',
  imports: [BackButton, BetLines, DatePipe],
  template: `
    <div class="match">
      @if (viewType() === 'DESKTOP') {
        <qz-back-button [to]="offer" />
      }
      <span class="league">{{ match().kickOffTime | date: 'dd.MM HH:mm' }}, {{ match().leagueName }}</span>
      <h1>
        <span>{{ match().home }}</span>
        <span>-</span>
        <span>{{ match().away }}</span>
      </h1>
    </div>
    <qz-bet-lines
      [lines]="buttons()"
      [isIncomplete]="areDuelsMissing()"
      [(selectedLine)]="selectedLine"
      (retry)="retry.emit()"
    />
  `,
  styleUrl: './match-special-info.css',
})
export class MatchSpecialInfo {
  readonly match = input.required<EsMatch>();
  readonly lines = input.required<readonly BetLine[]>();
  readonly superMatchSports = input<readonly string[]>([]);
  /** Set if the duels failed to load. */
  readonly areDuelsMissing = input(false);
  readonly selectedLine = model<number | string | null>(null);
  readonly retry = output<void>();

  protected readonly offer = `/${AppNavigationRoutes.OFFER}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly buttons = computed(() => [
    ...this.lines(),
    ...this.superMatchSports().map((sport) => ({ code: DUELS_PREFIX + sport, name: this.nameOf(sport) })),
  ]);
  private readonly betPicks = inject(BetPickService);

  private nameOf(sport: string): string {
    const names = this.betPicks.data?.customBetLineTranslationMap;
    return names ? (names[sport] ?? sport) : 'Stat';
  }
}
