import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import type { Jackpot, JackpotDataEntry } from '../jackpot';
import { JackpotCounter } from '../jackpot-counter/jackpot-counter';
import { JackpotHelperService, type SportsJackpotConfig } from '../jackpot-helper-service';
import { JackpotWinnersHandler } from '../jackpot-winners-handler';

/** The jackpot that is played on a live match, and after a win the amount that was won. */
@Component({
  selector: 'qz-match-jackpot',
  imports: [CurrencyFormatPipe, JackpotCounter],
  template: `
    @if (config(); as shown) {
      @if (running(); as jackpot) {
        <button type="button" [title]="shown.jackpotName" (click)="openWinnersModal(jackpot)">
          <span class="icon-jackpot" aria-hidden="true"></span>
          <qz-jackpot-counter [amount]="+(jackpot.amount ?? 0)" />
        </button>
      } @else if (won(); as jackpot) {
        <button type="button" class="won" [title]="shown.jackpotName" (click)="openWinnersModal(jackpot)">
          <span class="icon-cup" aria-hidden="true"></span>
          <span role="status">JACKPOT {{ jackpot.amount | currencyFormat }}</span>
        </button>
      }
    }
  `,
  styleUrl: './match-jackpot.css',
})
export class MatchJackpot {
  readonly matchId = input.required<number>();

  private readonly current = computed(() => {
    this.live();
    return this.jackpots.findLiveMatchJPConfig(this.matchId())[0];
  });
  /** The platform no longer lists a jackpot once it is won, so keep the last one to show its win. */
  protected readonly config = linkedSignal<SportsJackpotConfig | undefined, SportsJackpotConfig | undefined>({
    source: this.current,
    computation: (config, previous) => config ?? previous?.value,
  });
  protected readonly running = computed(() => this.entryOf(this.current())?.activeJackpot);
  /** The push of the win may have been missed. In that case, take the win from the loaded values. */
  protected readonly won = linkedSignal<Jackpot | null | undefined, Jackpot | null | undefined>({
    source: () =>
      this.win()?.data.jackpotStatus ?? (this.current() ? null : this.entryOf(this.config())?.winningJackpot),
    computation: (won, previous) => won ?? previous?.value,
  });

  private readonly jackpots = inject(JackpotHelperService);
  private readonly winners = inject(JackpotWinnersHandler);
  private readonly live = toSignal(this.jackpots.getLiveJackpotConfigsObs());
  private readonly values = toSignal(this.jackpots.getJackpotUpdateObs(), { requireSync: true });
  private readonly win = toSignal(
    this.jackpots.getJackpotWonObs().pipe(filter(({ key }) => Number(key) === this.config()?.id)),
  );

  constructor() {
    void this.jackpots.loadJackpotConfigs();
  }

  protected openWinnersModal(jackpot: Jackpot): void {
    void this.winners.open(jackpot);
  }

  private entryOf(config: SportsJackpotConfig | undefined): JackpotDataEntry | undefined {
    return this.values().get(String(config?.id));
  }
}
