import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Storage } from '../session/storage';
import { AppSettings } from '../settings/app-settings';
import { UserInfoService } from '../user/user-info-service';
import { UtilsService } from './utils-service';
import { VibrationService } from './vibration-service';

const plugin = vi.hoisted(() => ({ vibrate: vi.fn(), notification: vi.fn(), impact: vi.fn() }));
vi.mock('@capacitor/haptics', () => ({
  Haptics: plugin,
  NotificationType: { Success: 'SUCCESS' },
  ImpactStyle: { Light: 'LIGHT' },
}));

describe('VibrationService', () => {
  let uuid: string | null = null;
  const browserVibrate = vi.fn();

  function vibrationWith({ on = true, isMobileDevice = true, isNative = true }): VibrationService {
    const utils = { isMobileDevice: () => isMobileDevice, isNative: () => isNative };
    const user = { getIUserInfo: async () => uuid && { uuid } };
    TestBed.configureTestingModule({
      providers: [
        { provide: UtilsService, useValue: utils },
        { provide: UserInfoService, useValue: user },
      ],
    });
    TestBed.inject(AppSettings).icParams = { enableVudo2MdcVibration: String(on) };
    return TestBed.inject(VibrationService);
  }

  beforeEach(() => {
    vi.clearAllMocks();
    uuid = null;
    Object.assign(navigator, { vibrate: browserVibrate });
  });

  it.each([
    ['the operator has disabled it', { on: false }],
    ['the device is not a phone', { isMobileDevice: false }],
  ])('does nothing when %s', async (_reason, circumstances) => {
    const vibration = vibrationWith(circumstances);
    await vibration.initVibrationSettings();
    await vibration.vibrateCustom(30);
    await vibration.vibrateSuccess();
    expect(vibration.showSettingsForm()).toBe(false);
    expect(plugin.vibrate).not.toHaveBeenCalled();
    expect(plugin.notification).not.toHaveBeenCalled();
    expect(localStorage).toHaveLength(0);
  });

  it("stores each user's choice, with vibration on by default", async () => {
    const vibration = vibrationWith({});
    const storage = TestBed.inject(Storage);
    await vibration.initVibrationSettings();
    expect(await storage.get('vibration-anonymousUser')).toBe(true);

    uuid = 'u1';
    await vibration.initVibrationSettings();
    await vibration.saveUserVibrationSettings(false);
    await vibration.vibrateCustom(30);
    expect(plugin.vibrate).not.toHaveBeenCalled();

    uuid = null;
    await vibration.initVibrationSettings();
    await vibration.vibrateCustom(30);
    expect(plugin.vibrate).toHaveBeenCalledExactlyOnceWith({ duration: 30 });

    uuid = 'u1';
    await vibration.initVibrationSettings();
    expect(vibration.isVibrationEnabled()).toBe(false);
  });

  it('vibrates in a phone browser without the plugin', async () => {
    const vibration = vibrationWith({ isNative: false });
    await vibration.vibrateCustom(50);
    expect(browserVibrate).toHaveBeenCalledExactlyOnceWith([50]);
    expect(plugin.vibrate).not.toHaveBeenCalled();
  });
});
