import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, defer, finalize, first, of, switchMap } from 'rxjs';
import { OverlayService } from '../../core/overlays/overlay-service';
import { requireField, nullIfNoContent } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { FastTrackConsents } from './fast-track-consents';

/** Kinds of push messages that are switched off for a device. */
export interface NotificationSettings {
  readonly bettingDisabled: boolean;
  readonly depositsDisabled: boolean;
  readonly resultsDisabled: boolean;
}

/** A consent as the operator's external CRM returns it. */
export interface ConsentEntry {
  readonly type: string;
  readonly optedId: boolean;
}

/** Loads and saves the user's settings: push messages for this device, consents and the prize contest. */
@Service()
export class SettingsService {
  private readonly api = inject(VudoApi);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  /** Number of pending save requests. */
  private readonly pendingSaves = new BehaviorSubject(0);

  /** Returns `null` without a request if the device has no push token. */
  getNotificationSettings(token: string | null): Observable<NotificationSettings | null> {
    if (!token) return of(null);
    const response = this.api.postForm<NotificationSettings>('/getNotificationSettings.html', { token });
    return this.afterPendingSaves(response.pipe(requireField('resultsDisabled'), nullIfNoContent));
  }

  /** Sends the request at once. Calls `onDone` with `true` after success, and with `false` after a failure. */
  updateNotificationSettings(
    token: string | null,
    bettingDisabled: boolean,
    depositsDisabled: boolean,
    resultsDisabled: boolean,
    onDone?: (isSaved: boolean) => void,
  ): void {
    if (!token) return onDone?.(false);
    const form = { bettingDisabled, depositsDisabled, resultsDisabled, token };
    this.save(this.api.postForm('/updateNotificationSettings.html', form).pipe(nullIfNoContent)).subscribe({
      error: (error) => {
        console.warn('Could not save the notification settings:', error);
        onDone?.(false);
      },
      complete: () => onDone?.(true),
    });
  }

  /** "true" if the user doesn't take part in the prize contest. */
  getNoActiveContest(): Observable<{ readonly string: string }> {
    return this.afterPendingSaves(this.api.get('/profile/getNoActiveContest.json'));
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
    return this.afterPendingSaves(this.api.get('/profile/getFasttrackConsents.html'));
  }

  /** Sends only the consents that differ from the loaded ones. */
  updatefastTrackConsents(current: FastTrackConsents, loaded: FastTrackConsents): Observable<unknown> {
    const keys = Object.keys(current) as (keyof FastTrackConsents)[];
    const changed = keys.filter((key) => current[key] !== loaded[key]);
    const form = Object.fromEntries(changed.map((key) => [key, current[key]]));
    return this.save(this.api.postForm('/profile/updateFastTrackConsents.json', form).pipe(nullIfNoContent));
  }

  /**
   * Tells the user that a setting wasn't saved. Most are saved when the page is left, where nothing else would
   * show it.
   */
  showSaveError(): void {
    void this.overlays.toast({ message: this.translate.instant('user_settings.not_saved'), duration: 3000 });
  }

  private save<T>(request: Observable<T>): Observable<T> {
    return defer(() => {
      this.pendingSaves.next(this.pendingSaves.value + 1);
      return request.pipe(finalize(() => this.pendingSaves.next(this.pendingSaves.value - 1)));
    });
  }

  /**
   * Sends the request when no save is pending. Otherwise a user who reopens the settings would see the old
   * values, and save them again.
   */
  private afterPendingSaves<T>(request: Observable<T>): Observable<T> {
    return this.pendingSaves.pipe(
      first((count) => !count),
      switchMap(() => request),
    );
  }
}
