import { Component, DOCUMENT, DestroyRef, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { responseOrNull } from '../../../core/session/response-of';
import { AuthService } from '../../../core/session/auth-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { Switch } from '../../../shared-ui/forms/switch';
import { type FastTrackConsents, FastTrackConsentType } from '../fast-track-consents';
import { SettingsService } from '../settings-service';

/**
 * Lets the user choose the channels for marketing messages. Changes are saved whenever the user leaves the
 * window or the page, as they may not return.
 */
@Component({
  selector: 'qz-marketing-consents',
  imports: [Failure, Switch, TranslatePipe],
  templateUrl: './marketing-consents.html',
  styleUrl: '../settings.css',
  host: { '(window:blur)': 'send()', '(document:visibilitychange)': 'handleVisibilityChange()' },
})
export class MarketingConsents {
  private readonly auth = inject(AuthService);
  private readonly document = inject(DOCUMENT);
  private readonly settings = inject(SettingsService);
  private readonly userUuid = inject(UserInfoService).iUserInfoData.value?.uuid;

  protected readonly consentTypes = Object.values(FastTrackConsentType);
  protected readonly current = signal<FastTrackConsents>({});
  protected readonly isLoaded = signal(false);
  protected readonly hasFailed = signal(false);
  /** The consents that the user has changed here, even if they were already sent or changed back. */
  private readonly changedKeys = new Set<string>();
  /** The consents as last loaded or saved. */
  private saved: FastTrackConsents = {};

  constructor() {
    void this.load();
    inject(DestroyRef).onDestroy(() => void this.send(true));
  }

  protected async load(): Promise<void> {
    this.hasFailed.set(false);
    const consents = await this.requestConsents();
    this.hasFailed.set(!consents);
    if (!consents) return;
    this.show(consents);
    this.isLoaded.set(true);
  }

  /**
   * Reloads the consents when the tab is visible again, so that one withdrawn in another tab isn't sent from
   * here.
   */
  protected async handleVisibilityChange(): Promise<void> {
    if (!this.document.hidden && this.isLoaded()) {
      const before = this.current();
      const consents = await this.requestConsents();
      if (consents && before === this.saved && before === this.current()) this.show(consents);
    }
    await this.send();
  }

  protected set(key: FastTrackConsentType, isGiven: boolean): void {
    this.current.update((consents) => ({ ...consents, [key]: isGiven }));
    this.changedKeys.add(key);
  }

  protected async send(isLeavingPage = false): Promise<void> {
    const current = this.current();
    const changed = Object.entries(current).filter(([key]) => this.changedKeys.has(key));
    if (!this.isLoaded() || !(await this.auth.isSameUser(this.userUuid))) return;
    this.settings.updatefastTrackConsents(Object.fromEntries(changed), {}).subscribe({
      complete: () => (this.saved = current),
      error: (error) => {
        console.warn('Could not save the consents:', error);
        if (isLeavingPage && changed.length) this.settings.showSaveError();
      },
    });
  }

  private async requestConsents(): Promise<FastTrackConsents | null> {
    const data = (await responseOrNull(this.settings.getFastTrackConsents()))?.data;
    const known = data?.filter(({ type }) => this.consentTypes.some((key) => key === type));
    return known ? Object.fromEntries(known.map(({ type, optedId }) => [type, optedId])) : null;
  }

  private show(consents: FastTrackConsents): void {
    this.current.set(consents);
    this.saved = consents;
  }
}
