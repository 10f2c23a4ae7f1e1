import { Service, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FcmService } from '../push-messages/fcm-service';
import { SettingsService } from './settings-service';

/** Asks for the browser's permission to show push messages. */
@Service()
export class PushPermission {
  private readonly push = inject(FcmService);
  private readonly settings = inject(SettingsService);

  /**
   * If the user has never been asked, the browser asks them now, and all kinds of messages are switched on. If
   * push messages are blocked or not supported, an alert explains it. Returns whether the permission was
   * granted.
   */
  async request(): Promise<boolean> {
    if (this.push.showNotSupportedMessage()) this.push.openNotSupportedAlert();
    else if (this.push.showPermissionDeniedMessage()) this.push.openPermissionDeniedAlert();
    else if (this.push.showShouldEnableNotificationsMessage()) return this.requestToken();
    return false;
  }

  private async requestToken(): Promise<boolean> {
    try {
      const token = await firstValueFrom(this.push.requestWebTokenObservable());
      if (!token) return false;
      this.push.setWebToken(token);
      this.settings.updateNotificationSettings(token, false, false, false);
      return true;
    } catch (error) {
      console.error('Could not get a web push token:', error);
      return false;
    }
  }
}
