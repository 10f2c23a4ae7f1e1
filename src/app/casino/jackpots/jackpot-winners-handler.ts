import { Service, inject } from '@angular/core';
import { Modals } from '../../core/overlays/modals';
import { responseOrNull } from '../../core/session/response-of';
import type { Jackpot } from './jackpot';
import { JackpotService } from './jackpot-service';

@Service()
export class JackpotWinnersHandler {
  private readonly jackpots = inject(JackpotService);
  private readonly modals = inject(Modals);
  private isOpening = false;

  async open({ jackpotConfigId, amount }: Jackpot): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    try {
      const response = await responseOrNull(this.jackpots.getJackpotWinners());
      if (!response) return;
      await this.modals.open(async () => {
        const { JackpotWinnersModal } = await import('bundles/casino');
        return {
          component: JackpotWinnersModal,
          id: 'jackpotWinnersModal',
          cssClass: 'custom-modal custom-modal-winners',
          componentProps: { winners: response[String(jackpotConfigId)] ?? [], amount },
        };
      });
    } finally {
      this.isOpening = false;
    }
  }
}
