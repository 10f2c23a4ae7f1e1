import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../overlays/overlay-service';

const REMINDER_DELAY = 3_600_000;

/** Tells the user about a new version. If they postpone an optional update, asks again after an hour. */
@Service()
export class NewVersionAlert {
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private openAlert: HTMLIonAlertElement | undefined;
  private reminderTimer: ReturnType<typeof setTimeout> | undefined;

  async open(mustUpdate: boolean, update: () => void): Promise<void> {
    // Close an earlier alert, which may still have offered to postpone the update.
    clearTimeout(this.reminderTimer);
    await this.openAlert?.dismiss();
    const later = {
      text: this.translate.instant('global.cancel'),
      handler: () => {
        this.reminderTimer = setTimeout(() => void this.open(false, update), REMINDER_DELAY);
      },
    };
    this.openAlert = await this.overlays.alert({
      header: this.translate.instant('global.new_version'),
      message: this.translate.instant('download_application_new_version'),
      backdropDismiss: false,
      buttons: [
        { text: this.translate.instant('home.app_download'), handler: () => update() },
        ...(mustUpdate ? [] : [later]),
      ],
    });
  }
}
