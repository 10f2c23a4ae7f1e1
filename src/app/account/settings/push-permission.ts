import { Service, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FcmService } from '../push-messages/fcm-service';
import { SettingsService } from './settings-service';

/** Gets a browser to show push messages. */
@Service()
export class PushPermission {
  private readonly push = inject(FcmService);
  private readonly settings = inject(SettingsService);

  /**
   * A browser that was never asked asks its user now, who then gets messages of every kind; one that refuses
   * is told why nothing comes. Ends with whether messages are allowed now.
   */
  async ask(): Promise<boolean> {
    if (this.push.showNotSupportedMessage()) this.push.openNotSupportedAlert();
    else if (this.push.showPermissionDeniedMessage()) this.push.openPermissionDeniedAlert();
    else if (this.push.showShouldEnableNotificationsMessage()) {
      try {
        const token = await firstValueFrom(this.push.requestWebTokenObservable());
        if (!token) return false;
        this.push.setWebToken(token);
        this.settings.updateNotificationSettings(token, false, false, false);
        return true;
      } catch (error) {
        console.error('No web push token:', error);
      }
    }
    return false;
  }
}
