import { Component, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import type { Jackpot } from '../jackpot';
import { JackpotCounter } from '../jackpot-counter/jackpot-counter';
import { JackpotService } from '../jackpot-service';
import { JackpotWinnersHandler } from '../jackpot-winners-handler';

/** The current amount of the scheduled jackpot, with a button for its latest winners. */
@Component({
  selector: 'qz-scheduled-jackpot',
  imports: [JackpotCounter, TranslatePipe],
  template: `
    @if (showJackpot() && jackpot().status === 0) {
      <span class="icon-jackpot" aria-hidden="true"></span>
      <qz-jackpot-counter [amount]="+(jackpot().amount ?? 0)" />
      <button type="button" (click)="openWinnersModal()">{{ 'contest.winners_info' | translate }}</button>
    }
  `,
  styleUrl: './scheduled-jackpot.css',
})
export class ScheduledJackpot {
  readonly jackpotStatus = input.required<Jackpot>();

  protected readonly jackpot = linkedSignal(() => this.jackpotStatus());
  protected readonly showJackpot = linkedSignal({ source: this.jackpotStatus, computation: () => true });
  private readonly parameters = inject(ParameterUtils);
  private readonly winners = inject(JackpotWinnersHandler);

  constructor() {
    inject(JackpotService)
      .getJackpotUpdateObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((record) => this.handleUpdate(record));
  }

  protected openWinnersModal(): void {
    void this.winners.open(this.jackpot());
  }

  private handleUpdate(record: Jackpot): void {
    const scheduled = this.parameters.getParameterValue('JACKPOT_SCHEDULED_CONFIG');
    if (scheduled === null || String(record.jackpotConfigId) !== String(scheduled)) return;
    if (record.status !== this.jackpot().status) return;
    this.jackpot.set(record);
    this.showJackpot.set(Number(record.amount) > 0);
  }
}
