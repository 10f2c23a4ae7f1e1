import { Component, DestroyRef, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { answerOrNull } from '../../../core/session/answer-of';
import { AuthService } from '../../../core/session/auth-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { Switch } from '../../../shared-ui/forms/switch';
import { type FastTrackConsents, FastTrackConsentType } from '../fast-track-consents';
import { SettingsService } from '../settings-service';

const { emailEnabled, smsEnabled, pushNotificationEnabled, siteNotificationEnabled, telephoneEnabled } =
  FastTrackConsentType;
const SHOWN = [
  emailEnabled,
  smsEnabled,
  pushNotificationEnabled,
  siteNotificationEnabled,
  telephoneEnabled,
] as const;

/**
 * By which ways the operator may tell the user of offers. What he has changed goes out whenever he turns away
 * from the page, as he may not come back to it.
 */
@Component({
  selector: 'qz-marketing-consents',
  imports: [Failure, Switch, TranslatePipe],
  templateUrl: './marketing-consents.html',
  styleUrl: '../settings.css',
  host: { '(window:blur)': 'send()', '(document:visibilitychange)': 'send()' },
})
export class MarketingConsents {
  private readonly auth = inject(AuthService);
  private readonly settings = inject(SettingsService);
  private readonly userUuid = inject(UserInfoService).iUserInfoData.value?.uuid;

  protected readonly shown = SHOWN;
  protected readonly current = signal<FastTrackConsents>({});
  /** As the platform has them, without those that were touched here: what has gone out may have to be taken back. */
  protected readonly loaded = signal<FastTrackConsents | null>(null);
  protected readonly hasFailed = signal(false);

  constructor() {
    void this.load();
    inject(DestroyRef).onDestroy(() => void this.send(true));
  }

  protected async load(): Promise<void> {
    this.hasFailed.set(false);
    const data = (await answerOrNull(this.settings.getFastTrackConsents()))?.data;
    this.hasFailed.set(!data);
    if (!data) return;
    const known = data.filter(({ type }) => SHOWN.some((key) => key === type));
    const consents = Object.fromEntries(known.map(({ type, optedId }) => [type, optedId]));
    this.current.set(consents);
    this.loaded.set(consents);
  }

  protected set(key: FastTrackConsentType, isGiven: boolean): void {
    this.current.update((consents) => ({ ...consents, [key]: isGiven }));
    this.loaded.update((consents) => ({ ...consents, [key]: undefined }));
  }

  protected async send(isLast = false): Promise<void> {
    const [current, loaded] = [this.current(), this.loaded()];
    if (!loaded || !(await this.auth.keepsUser(this.userUuid))) return;
    this.settings.updatefastTrackConsents(current, loaded).subscribe({
      error: (error) => {
        console.warn('The consents are not saved:', error);
        if (isLast && Object.values(loaded).includes(undefined)) this.settings.tellLoss();
      },
    });
  }
}
