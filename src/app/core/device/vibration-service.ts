import { Service, inject } from '@angular/core';
import type * as HapticsPlugin from '@capacitor/haptics';
import { Storage } from '../session/storage';
import { ParameterUtils } from '../settings/parameter-utils';
import { UserInfoService } from '../user/user-info-service';
import { UtilsService } from './utils-service';

/** Vibrates on phones if the user wants it. Each user's choice is stored on the device. */
@Service()
export class VibrationService {
  private readonly storage = inject(Storage);
  private readonly userInfo = inject(UserInfoService);
  private readonly utils = inject(UtilsService);
  private readonly isSwitchedOn = inject(ParameterUtils).isIcParameterOn('enableVudo2MdcVibration');
  private storageKey = keyOf(undefined);
  private setting: boolean | null = true;

  isVibrationAvailable(): boolean {
    return this.isSwitchedOn && this.utils.isMobileDevice();
  }

  isVibrationEnabled(): boolean {
    return this.isVibrationAvailable() && this.setting === true;
  }

  showSettingsForm(): boolean {
    return this.isVibrationAvailable();
  }

  /** Loads the current user's choice. By default, vibration is on. */
  async initVibrationSettings(): Promise<void> {
    if (!this.isVibrationAvailable()) return;
    this.storageKey = keyOf((await this.userInfo.getIUserInfo())?.uuid);
    if ((await this.getVibrationSettings()) === null) await this.saveUserVibrationSettings(true);
  }

  async getVibrationSettings(): Promise<boolean | null> {
    this.setting = await this.storage.get<boolean>(this.storageKey);
    return this.setting;
  }

  async saveUserVibrationSettings(on: boolean): Promise<void> {
    this.setting = on;
    await this.storage.set(this.storageKey, on);
  }

  vibrateSuccess(): Promise<void> {
    return this.vibrate([30, 60, 30], ({ Haptics, NotificationType }) =>
      Haptics.notification({ type: NotificationType.Success }),
    );
  }

  vibrateWarning(): Promise<void> {
    return this.vibrate([30, 60, 60], ({ Haptics, NotificationType }) =>
      Haptics.notification({ type: NotificationType.Warning }),
    );
  }

  vibrateError(): Promise<void> {
    return this.vibrate([60, 60, 60], ({ Haptics, NotificationType }) =>
      Haptics.notification({ type: NotificationType.Error }),
    );
  }

  vibrateCustom(ms: number): Promise<void> {
    return this.vibrate([ms], ({ Haptics }) => Haptics.vibrate({ duration: ms }));
  }

  lightImpact(): Promise<void> {
    return this.vibrate([15], ({ Haptics, ImpactStyle }) => Haptics.impact({ style: ImpactStyle.Light }));
  }

  mediumImpact(): Promise<void> {
    return this.vibrate([30], ({ Haptics, ImpactStyle }) => Haptics.impact({ style: ImpactStyle.Medium }));
  }

  heavyImpact(): Promise<void> {
    return this.vibrate([60], ({ Haptics, ImpactStyle }) => Haptics.impact({ style: ImpactStyle.Heavy }));
  }

  /**
   * Browsers on phones can't play haptics, only a pattern of on and off times in milliseconds. Some can't
   * vibrate at all.
   */
  private async vibrate(
    browserPattern: number[],
    haptics: (plugin: typeof HapticsPlugin) => Promise<void>,
  ): Promise<void> {
    if (!this.isVibrationEnabled()) return;
    if (this.utils.isNative()) await haptics(await import('@capacitor/haptics'));
    else navigator.vibrate?.(browserPattern);
  }
}

function keyOf(uuid: string | undefined): string {
  return `vibration-${uuid ?? 'anonymousUser'}`;
}
