import { DatePipe } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { MarketOdds } from '../../../offer-view/market-odds/market-odds';
import { marketRow, positionOf } from '../../../offer-view/market-row';
import { availableBetLines, hasOdds } from '../match-markets';

/** Duels of a super match by bet line. Only one line is open at a time. */
@Component({
  selector: 'qz-players-filter',
  imports: [DatePipe, MarketOdds],
  template: `
    @for (line of lines(); track line.code) {
      <section [class.league-selected]="line.code === expandedLine()">
        <button
          type="button"
          class="line"
          [attr.aria-expanded]="line.code === expandedLine()"
          (click)="toggle(line.code)"
        >
          {{ line.name }}
          <span [class]="line.code === expandedLine() ? 'icon-arrow-up' : 'icon-arrow-down'"></span>
        </button>
        @if (line.code === expandedLine()) {
          @for (duel of duels(); track duel.match.id) {
            <h2>
              <small>
                {{ duel.match.kickOffTime | date: 'dd.MM.yyyy. HH:mm' }} {{ duel.match.leagueName }}
              </small>
              {{ duel.match.home }} - {{ duel.match.away }}
            </h2>
            @for (row of duel.rows; track row.group.id) {
              <qz-market-odds [style.--cells]="row.cellCount || 1" [match]="duel.match" [row]="row" />
            }
          }
        }
      </section>
    }
  `,
  styleUrl: './players-filter.css',
})
export class PlayersFilter {
  readonly matches = input.required<readonly EsMatch[]>();

  protected readonly expandedLine = signal<number | null>(null);
  protected readonly lines = computed(() => availableBetLines(this.betPicks.data?.betLines, this.groups()));
  protected readonly duels = computed(() => {
    const groups = this.groups().filter(({ lineCode }) => lineCode === this.expandedLine());
    return this.matches().flatMap((match) => {
      const rows = groups
        .filter((group) => hasOdds(match, group, this.odds))
        .map((group) => marketRow(match, group, positionOf(group), this.catalogue));
      return rows.length ? [{ match, rows }] : [];
    });
  });

  private readonly betPicks = inject(BetPickService);
  private readonly odds = inject(PrematchBetService);
  private readonly catalogue = { betPicks: this.betPicks, odds: this.odds };
  /** The markets of all duels, without duplicates. */
  private readonly groups = computed(() => {
    const groups = this.matches().flatMap((match) => this.betPicks.getBetPickGroupListForMatch(match) ?? []);
    return [...new Set(groups)];
  });

  protected toggle(code: number): void {
    this.expandedLine.update((open) => (open === code ? null : code));
  }
}
