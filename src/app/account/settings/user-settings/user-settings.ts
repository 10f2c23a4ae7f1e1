import { Component, DOCUMENT, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { VibrationService } from '../../../core/device/vibration-service';
import { responseOrNull } from '../../../core/session/response-of';
import { AuthService } from '../../../core/session/auth-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { TranslationsService } from '../../../core/texts/translations-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { Switch } from '../../../shared-ui/forms/switch';
import { MarketingConsents } from '../marketing-consents/marketing-consents';
import { PushSettings } from '../push-settings/push-settings';
import { SettingsService } from '../settings-service';

/** Settings for push messages, marketing consents, vibration and the prize contest. */
@Component({
  selector: 'qz-user-settings',
  imports: [Failure, MarketingConsents, PushSettings, Switch, TranslatePipe],
  templateUrl: './user-settings.html',
  styleUrl: '../settings.css',
  host: { '(document:visibilitychange)': 'handleVisibilityChange()' },
})
export class UserSettings {
  private readonly auth = inject(AuthService);
  private readonly document = inject(DOCUMENT);
  private readonly settings = inject(SettingsService);
  private readonly userUuid = inject(UserInfoService).iUserInfoData.value?.uuid;
  private readonly vibration = inject(VibrationService);
  private readonly push = viewChild.required(PushSettings);

  private readonly isPhone = inject(ViewTypeService).isViewTypeMobile();
  protected readonly hasVibration = this.isPhone && this.vibration.showSettingsForm();
  protected readonly isVibrationOn = signal(false);
  protected readonly hasContest = inject(ParameterUtils).isIcParameterOn('enableContestForDevices');
  protected readonly prizeGame = toSignal(inject(TranslationsService).getPrizeGameObservable());
  /** "true" or "false"; `null` until it is loaded. */
  protected readonly noActiveContest = signal<string | null>(null);
  protected readonly hasContestFailed = signal(false);
  private loadedContest: string | null = null;
  private isOpen = false;

  constructor() {
    void this.loadVibration();
    if (this.hasContest) void this.loadContest();
    inject(DestroyRef).onDestroy(() => void this.saveContest());
  }

  willEnter(): void {
    this.isOpen = true;
    void this.push().willEnter();
  }

  willLeave(): void {
    this.isOpen = false;
    this.push().willLeave();
  }

  /**
   * Saves when the tab is hidden, as the user may not return. Reloads when it is visible again, as the settings
   * may have been changed elsewhere.
   */
  protected handleVisibilityChange(): void {
    if (!this.isOpen) return;
    if (this.document.hidden) {
      this.push().willLeave();
      if (this.noActiveContest() !== this.loadedContest) void this.saveContest();
    } else {
      // On desktop, keep changes that the user hasn't saved yet.
      if (this.isPhone) void this.push().willEnter();
      if (this.hasContest) void this.loadContest();
    }
  }

  protected async setVibration(isOn: boolean): Promise<void> {
    this.isVibrationOn.set(isOn);
    await this.vibration.saveUserVibrationSettings(isOn);
    if (isOn) await this.vibration.vibrateSuccess();
  }

  protected async loadContest(): Promise<void> {
    const before = this.noActiveContest();
    const known = (await responseOrNull(this.settings.getNoActiveContest()))?.string;
    this.hasContestFailed.set(!known);
    if (!known) return;
    this.loadedContest = known;
    this.noActiveContest.update((chosen) => (chosen === before ? known : chosen));
  }

  private async loadVibration(): Promise<void> {
    if (!this.hasVibration) return;
    await this.vibration.initVibrationSettings();
    this.isVibrationOn.set(this.vibration.isVibrationEnabled());
  }

  private async saveContest(): Promise<void> {
    const value = this.noActiveContest();
    if (!value || !(await this.auth.isSameUser(this.userUuid))) return;
    const response = await responseOrNull(this.settings.saveNoActiveContest(value));
    if (response?.string === 'SUCCESS') this.loadedContest = value;
    else if (value !== this.loadedContest) this.settings.showSaveError();
  }
}
