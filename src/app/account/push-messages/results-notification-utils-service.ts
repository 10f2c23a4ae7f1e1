/*
 * Turns the data of a push message into a toast at the bottom of the screen, shown for 3000 ms,
 * and keeps the caller waiting until it has gone.
 */
import { Service, inject } from '@angular/core';
import { OverlayService } from '../../core/overlays/overlay-service';
import { type PushData, resultToast } from './push-data';

@Service()
export class ResultsNotificationUtilsService {
  private readonly overlays = inject(OverlayService);

  /** Resolves when the toast is closed. */
  async presentResultsNotification(data: PushData): Promise<void> {
    const toast = await this.overlays.toast({
      message: resultToast(data),
      duration: 3000,
      position: 'bottom',
      cssClass: 'toast-add-match-to-ticket',
    });
    await toast.onDidDismiss();
  }
}
