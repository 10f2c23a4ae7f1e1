import { Service, inject } from '@angular/core';
import { type Observable } from 'rxjs';
import { orNull } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';

/** Which push messages a device does not want. */
export interface NotificationSettings {
  readonly bettingDisabled: boolean;
  readonly depositsDisabled: boolean;
  readonly resultsDisabled: boolean;
}

/** What the user wants to be told, by the push token of the device. */
@Service()
export class SettingsService {
  private readonly api = inject(VudoApi);

  getNotificationSettings(token: string | null): Observable<NotificationSettings | null> {
    return this.api.postForm<NotificationSettings>('/getNotificationSettings.html', { token }).pipe(orNull);
  }

  /** Sent at once. `onDone` follows an answer and a failure alike. */
  updateNotificationSettings(
    token: string | null,
    bettingDisabled: boolean,
    depositsDisabled: boolean,
    resultsDisabled: boolean,
    onDone?: () => void,
  ): void {
    const form = { bettingDisabled, depositsDisabled, resultsDisabled, token };
    this.api
      .postForm('/updateNotificationSettings.html', form)
      .pipe(orNull)
      .subscribe({
        error: (error) => {
          console.warn('The notification settings are not saved:', error);
          onDone?.();
        },
        complete: onDone,
      });
  }
}
