import { Component, computed, inject, input } from '@angular/core';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import { NO_LINE, hasSpecifiers } from '../../../offer-data/odds/special-value';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { MarketOdds } from '../../../offer-view/market-odds/market-odds';
import { type MarketRow, marketRow, positionOf } from '../../../offer-view/market-row';

/** One duel of a super match, with its markets that can be bet on. */
@Component({
  selector: 'qz-super-submatch-top',
  imports: [MarketOdds],
  template: `
    @if (markets().length) {
      <section>
        <h2>{{ esMatch().home }} - {{ esMatch().away }}</h2>
        @for (market of markets(); track market.row.group.id) {
          <h3>
            {{ market.name }}
            @if (market.line) {
              <b>{{ market.line }}</b>
            }
          </h3>
          <qz-market-odds [match]="esMatch()" [row]="market.row" [category]="category" />
        }
      </section>
    }
  `,
  styleUrl: './super-submatch-top.css',
})
export class SuperSubmatchTop {
  readonly esMatch = input.required<EsMatch>();

  protected readonly category = Ga4ListCategory.SPECIAL;
  protected readonly markets = computed(() => {
    this.catalogue.betPicks.version();
    const match = this.esMatch();
    const groups = this.catalogue.betPicks.getBetPickGroupListForMatch(match) ?? [];
    return groups.map((group) => {
      const row = marketRow(match, group, positionOf(group), this.catalogue);
      const { home, away, leagueName } = match;
      const line = headerLine(row);
      // The row needs no cell for the line if the header or the odds already show it.
      const isLineShown = line !== null || !match.betMap;
      return {
        name: this.catalogue.odds.getBetPickOrGroupName(group.name, row.specValue, home, away, leagueName),
        line,
        row: isLineShown ? { ...row, linePosition: null, cellCount: row.cells.length } : row,
      };
    });
  });

  private readonly catalogue = { betPicks: inject(BetPickService), odds: inject(PrematchBetService) };
}

/** Returns the line for the header, or `null` if there is none or the market's name already contains it. */
function headerLine({ specValue, group }: MarketRow): string | null {
  return hasSpecifiers(specValue) || specValue === NO_LINE || group.name.includes('%s') ? null : specValue;
}
