import { Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { VibrationService } from '../../../core/device/vibration-service';
import { answerOrNull } from '../../../core/session/answer-of';
import { AuthService } from '../../../core/session/auth-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { TranslationsService } from '../../../core/texts/translations-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { MarketingConsents } from '../marketing-consents/marketing-consents';
import { PushSettings } from '../push-settings/push-settings';
import { SettingsService } from '../settings-service';

/** What the user wants to be told and how, and whether he takes part in the prize contest. */
@Component({
  selector: 'qz-user-settings',
  imports: [Failure, MarketingConsents, PushSettings, TranslatePipe],
  templateUrl: './user-settings.html',
  styleUrl: '../settings.css',
})
export class UserSettings {
  private readonly auth = inject(AuthService);
  private readonly settings = inject(SettingsService);
  private readonly userUuid = inject(UserInfoService).iUserInfoData.value?.uuid;
  private readonly vibration = inject(VibrationService);
  private readonly push = viewChild.required(PushSettings);

  protected readonly hasVibration =
    inject(ViewTypeService).isViewTypeMobile() && this.vibration.showSettingsForm();
  protected readonly vibrates = signal(false);
  protected readonly hasContest = inject(ParameterUtils).isIcParameterOn('enableContestForDevices');
  protected readonly prizeGame = toSignal(inject(TranslationsService).getPrizeGameObservable());
  /** "true" or "false", once it is known. */
  protected readonly noActiveContest = signal<string | null>(null);
  protected readonly hasContestFailed = signal(false);
  private loadedContest: string | null = null;

  constructor() {
    void this.loadVibration();
    if (this.hasContest) void this.loadContest();
    inject(DestroyRef).onDestroy(() => void this.saveContest());
  }

  willEnter(): void {
    void this.push().willEnter();
  }

  willLeave(): void {
    this.push().willLeave();
  }

  protected async setVibration(isOn: boolean): Promise<void> {
    this.vibrates.set(isOn);
    await this.vibration.saveUserVibrationSettings(isOn);
    if (isOn) await this.vibration.vibrateSuccess();
  }

  protected async loadContest(): Promise<void> {
    const contest = await answerOrNull(this.settings.getNoActiveContest());
    this.hasContestFailed.set(!contest?.string);
    if (contest?.string) this.noActiveContest.set((this.loadedContest = contest.string));
  }

  private async loadVibration(): Promise<void> {
    if (!this.hasVibration) return;
    await this.vibration.initVibrationSettings();
    this.vibrates.set(this.vibration.isVibrationEnabled());
  }

  private async saveContest(): Promise<void> {
    const value = this.noActiveContest();
    if (!value || !(await this.auth.keepsUser(this.userUuid))) return;
    const answer = await answerOrNull(this.settings.saveNoActiveContest(value));
    if (answer?.string !== 'SUCCESS' && value !== this.loadedContest) this.settings.tellLoss();
  }
}
