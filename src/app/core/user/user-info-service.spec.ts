import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { ANA, setUpSession, settled } from '../../../testing/session-fixture';
import { CurrentSession } from '../session/current-session';
import type { AppSettings } from '../settings/app-settings';
import type { UserInfoService } from './user-info-service';

describe('UserInfoService', () => {
  let settings: AppSettings;
  let platform: HttpTestingController;
  let userInfo: UserInfoService;

  beforeEach(() => {
    ({ settings, platform, userInfo } = setUpSession());
  });

  const poll = () => platform.expectOne(({ url }) => url === '/vudo/profile/iUserInfo.json');

  it('stores the whole user record, and keeps the chosen home page until the record is cleared', async () => {
    const record = { ...ANA, homePage: 'LIVE', somethingNew: 1 };
    await userInfo.saveIUserInfo(record);
    expect(await userInfo.getIUserInfo()).toEqual(record);
    await userInfo.saveIUserInfo(null);
    expect([settings.homePageConfig, userInfo.iUserInfoData.value]).toEqual(['LIVE', null]);
    await userInfo.clearIUserInfo();
    expect(settings.homePageConfig).toBeNull();
  });

  it.each([
    [null, false, false, -1],
    [{ ...ANA, registrationStatus: null }, true, false, null],
    [ANA, true, false, undefined],
    [{ ...ANA, registrationStatus: 2 }, false, true, 2],
  ])(
    'tells whether %j has finished the registration: %s',
    async (record, isFinished, isNotFinished, status) => {
      await userInfo.saveIUserInfo(record);
      expect(await userInfo.isRegistrationFinished()).toBe(isFinished);
      expect(await userInfo.isRegistrationNotFinished()).toBe(isNotFinished);
      expect(await userInfo.getUserRegistrationStatus()).toBe(status);
    },
  );

  it('treats the registration as finished even if the platform still reports a status', async () => {
    userInfo.pollAndSaveIUserInfo(true);
    poll().flush({ ...ANA, registrationStatus: 2 });
    await settled();
    expect(userInfo.iUserInfoData.value?.registrationStatus).toBeNull();
  });

  it('cancels the previous request when the user record is requested again', async () => {
    await userInfo.saveIUserInfo(ANA);
    for (const documentStatus of [1, 2]) {
      userInfo.pollAndSaveIUserInfo(false);
      const overtaken = poll();
      userInfo.pollAndSaveIUserInfo(false);
      expect(overtaken.cancelled).toBe(true);
      poll().flush({ ...ANA, documentStatus });
      await settled();
      expect(userInfo.iUserInfoData.value?.documentStatus).toBe(documentStatus);
    }
  });

  it('cancels the request when the session ends', async () => {
    await userInfo.saveIUserInfo(ANA);
    userInfo.pollAndSaveIUserInfo(false);
    const late = poll();
    await TestBed.inject(CurrentSession).end();
    expect(late.cancelled).toBe(true);
  });
});
