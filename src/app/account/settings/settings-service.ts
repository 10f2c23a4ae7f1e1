import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, defer, finalize, first, of, switchMap } from 'rxjs';
import { OverlayService } from '../../core/overlays/overlay-service';
import { answeredWith, orNull } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { FastTrackConsents } from './fast-track-consents';

/** Which push messages a device does not want. */
export interface NotificationSettings {
  readonly bettingDisabled: boolean;
  readonly depositsDisabled: boolean;
  readonly resultsDisabled: boolean;
}

/** A consent as the outside CRM answers it. */
export interface ConsentEntry {
  readonly type: string;
  readonly optedId: boolean;
}

/** What the user wants to be told, by the push token of his device, and what he takes part in. */
@Service()
export class SettingsService {
  private readonly api = inject(VudoApi);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  /** How many changes are on their way. */
  private readonly saving = new BehaviorSubject(0);

  /** A device without a token has no settings, and nobody is asked for them. */
  getNotificationSettings(token: string | null): Observable<NotificationSettings | null> {
    if (!token) return of(null);
    const answer = this.api.postForm<NotificationSettings>('/getNotificationSettings.html', { token });
    return this.read(answer.pipe(answeredWith('resultsDisabled'), orNull));
  }

  /** Sent at once. `onDone` follows an answer and a failure alike, and hears which it was. */
  updateNotificationSettings(
    token: string | null,
    bettingDisabled: boolean,
    depositsDisabled: boolean,
    resultsDisabled: boolean,
    onDone?: (isSaved: boolean) => void,
  ): void {
    if (!token) return onDone?.(false);
    const form = { bettingDisabled, depositsDisabled, resultsDisabled, token };
    this.save(this.api.postForm('/updateNotificationSettings.html', form).pipe(orNull)).subscribe({
      error: (error) => {
        console.warn('The notification settings are not saved:', error);
        onDone?.(false);
      },
      complete: () => onDone?.(true),
    });
  }

  /** "true" when the user stays out of the prize contest. */
  getNoActiveContest(): Observable<{ readonly string: string }> {
    return this.read(this.api.get('/profile/getNoActiveContest.json'));
  }

  saveNoActiveContest(noActiveContest: string): Observable<{ readonly string: string }> {
    return this.save(this.api.postForm('/profile/saveNoActiveContest.html', { noActiveContest }));
  }

  saveNoActiveTournament(noActiveTournament: string): Observable<unknown> {
    return this.api.postForm('/profile/saveNoActiveTournament.html', { noActiveTournament });
  }

  updateSMSNotificationStatus(enabled: boolean): Observable<unknown> {
    return this.api.postForm('/profile/updateSMSNotificationStatus.html', { enabled });
  }

  updateEmailNotificationStatus(enabled: boolean): Observable<unknown> {
    return this.api.postForm('/profile/updateEmailNotificationStatus.html', { enabled });
  }

  updatePhoneCallNotificationStatus(enabled: boolean): Observable<unknown> {
    return this.api.postForm('/profile/updatePhoneCallNotificationStatus.html', { enabled });
  }

  getFastTrackConsents(): Observable<VudoResponse<readonly ConsentEntry[]>> {
    return this.read(this.api.get('/profile/getFasttrackConsents.html'));
  }

  /** Sends what differs from the consents as they were loaded. */
  updatefastTrackConsents(current: FastTrackConsents, loaded: FastTrackConsents): Observable<unknown> {
    const keys = Object.keys(current) as (keyof FastTrackConsents)[];
    const changed = keys.filter((key) => current[key] !== loaded[key]);
    const form = Object.fromEntries(changed.map((key) => [key, current[key]]));
    return this.save(this.api.postForm('/profile/updateFastTrackConsents.json', form).pipe(orNull));
  }

  /** Most settings are saved on the way out, where nothing else shows that it failed. */
  tellLoss(): void {
    void this.overlays.toast({ message: this.translate.instant('user_settings.not_saved'), duration: 3000 });
  }

  private save<T>(request: Observable<T>): Observable<T> {
    return defer(() => {
      this.saving.next(this.saving.value + 1);
      return request.pipe(finalize(() => this.saving.next(this.saving.value - 1)));
    });
  }

  /** Whoever comes back to his settings at once must not be shown, and then save, what held before his changes. */
  private read<T>(request: Observable<T>): Observable<T> {
    return this.saving.pipe(
      first((count) => !count),
      switchMap(() => request),
    );
  }
}
