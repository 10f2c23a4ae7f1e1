import { Component, DestroyRef, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { answerOrNull } from '../../../core/session/answer-of';
import { Failure } from '../../../shared-ui/failure/failure';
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
  imports: [Failure, TranslatePipe],
  templateUrl: './marketing-consents.html',
  styleUrl: '../settings.css',
  host: { '(window:blur)': 'send()', '(document:visibilitychange)': 'send()' },
})
export class MarketingConsents {
  private readonly settings = inject(SettingsService);

  protected readonly shown = SHOWN;
  protected readonly current = signal<FastTrackConsents>({});
  protected readonly loaded = signal<FastTrackConsents | null>(null);
  protected readonly hasFailed = signal(false);

  constructor() {
    void this.load();
    inject(DestroyRef).onDestroy(() => this.send());
  }

  protected async load(): Promise<void> {
    this.hasFailed.set(false);
    const answer = await answerOrNull(this.settings.getFastTrackConsents());
    this.hasFailed.set(!answer);
    if (!answer) return;
    const known = (answer.data ?? []).filter(({ type }) => SHOWN.some((key) => key === type));
    const consents = Object.fromEntries(known.map(({ type, optedId }) => [type, optedId]));
    this.current.set(consents);
    this.loaded.set(consents);
  }

  protected set(key: FastTrackConsentType, isGiven: boolean): void {
    this.current.update((consents) => ({ ...consents, [key]: isGiven }));
  }

  protected send(): void {
    const loaded = this.loaded();
    if (!loaded) return;
    this.settings.updatefastTrackConsents(this.current(), loaded).subscribe({
      error: (error) => console.warn('The consents are not saved:', error),
    });
  }
}
