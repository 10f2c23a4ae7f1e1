import { Component, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { answerOrNull } from '../../../core/session/answer-of';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import type { Jackpot } from '../jackpot';
import { JackpotCounter } from '../jackpot-counter/jackpot-counter';
import { JackpotService } from '../jackpot-service';

/** What the scheduled jackpot holds now, and who has won it lately. */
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
  private readonly jackpots = inject(JackpotService);
  private readonly modals = inject(Modals);
  private readonly parameters = inject(ParameterUtils);
  private isOpening = false;

  constructor() {
    this.jackpots
      .getJackpotUpdateObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((record) => this.follow(record));
  }

  protected async openWinnersModal(): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    try {
      const answer = await answerOrNull(this.jackpots.getJackpotWinners());
      if (!answer) return;
      const { jackpotConfigId, amount } = this.jackpot();
      const { JackpotWinnersModal } = await import('../jackpot-winners-modal/jackpot-winners-modal');
      const modal = await this.modals.create({
        component: JackpotWinnersModal,
        id: 'jackpotWinnersModal',
        cssClass: 'custom-modal custom-modal-winners',
        componentProps: { winners: answer[String(jackpotConfigId)] ?? [], amount },
      });
      await modal.present();
    } finally {
      this.isOpening = false;
    }
  }

  private follow(record: Jackpot): void {
    const scheduled = this.parameters.getParameterValue('JACKPOT_SCHEDULED_CONFIG');
    if (scheduled === null || String(record.jackpotConfigId) !== String(scheduled)) return;
    if (record.status !== this.jackpot().status) return;
    this.jackpot.set(record);
    this.showJackpot.set(Number(record.amount) > 0);
  }
}
