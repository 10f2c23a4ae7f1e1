import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import type { CasinoGame } from '../../games/casino-game';
import { DgaService } from '../dga-service';
import { type ResultLabel, tableResults } from './table-results';

/** The current state of a live table. Empty until the provider has sent it. */
@Component({
  selector: 'qz-live-table',
  imports: [CurrencyFormatPipe, TranslatePipe],
  templateUrl: './live-table-panel.html',
  styleUrl: './live-table-panel.css',
  host: { class: 'casino--game--DGA' },
})
export class LiveTablePanel {
  readonly game = input.required<CasinoGame>();

  private readonly dga = inject(DgaService);
  /** Only this provider sends the state of its tables. */
  private readonly tableId = computed(() => (this.game().provider === 'PRAG' ? this.game().gameId : null));

  protected readonly table = computed(() => {
    const id = this.tableId();
    return id ? this.dga.descriptionOf(id) : undefined;
  });
  protected readonly results = computed((): readonly ResultLabel[] => {
    const table = this.table();
    return table ? tableResults(table) : [];
  });

  constructor() {
    effect(() => {
      const id = this.tableId();
      if (id && this.dga.isAvailable(id)) untracked(() => this.dga.getGameInfo(id));
    });
  }
}
