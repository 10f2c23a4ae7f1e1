import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { CasinoService } from './casino-service';
import { GameplayService } from '../games/gameplay-service';

describe('The ways into the outside casinos', () => {
  const opened: string[] = [];
  const device = { isNative: vi.fn(), isMobileDevice: vi.fn() };
  const getToken = vi.fn();

  beforeEach(() => {
    opened.length = 0;
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: PlatformService, useValue: device },
        { provide: AuthStateService, useValue: { getToken, isAuthenticated: () => !!getToken() } },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => ({ uuid: 'u1' }) } },
        { provide: ViewTypeService, useValue: { isViewTypeDesktop: () => false } },
        {
          provide: InAppBrowserService,
          useValue: { openExternalLinkInDefaultBrowser: (address: string) => opened.push(address) },
        },
      ],
    });
    TestBed.inject(TranslateService).use('sr_ME');
    const properties = { VORIV_URL: '/voriv', EASIT_URL: '/easit' };
    const icParams = { ...properties, vorivBuyBonusUrlMob: 'bonus', easitBuyBonusMob: 'easit bonus' };
    Object.assign(TestBed.inject(AppSettings), { properties, icParams });
    TestBed.inject(GameplayService)
      .browserObservable()
      .subscribe(({ url }) => opened.push(url));
  });

  const redesigned = { isMobile: true, isRedesign: true, redirectParams: '' };

  it.each([
    [
      'openVorivCasino',
      () => TestBed.inject(CasinoService).openVorivCasino(),
      '/voriv?v=2&deviceType=mobile&locale=sr',
    ],
    [
      'openBuyBonusSectionVoriv',
      () => TestBed.inject(CasinoService).openBuyBonusSectionVoriv(),
      '/voriv?v=2&deviceType=mobile&locale=sr&tab=bonus',
    ],
    ['openLiveVorivCasino', () => TestBed.inject(CasinoService).openLiveVorivCasino(), undefined],
    [
      'the menu’s openVorivCasino',
      () => TestBed.inject(GameplayService).openVorivCasino(),
      '/voriv?v=2&deviceType=mobile',
    ],
    [
      'openVorivCasinoResponsive',
      () => TestBed.inject(GameplayService).openVorivCasinoResponsive({ ...redesigned, type: 'buy-bonus' }),
      '/easit?v=2&deviceType=mobile&locale=sr&redirectParams=&tab=easit+bonus',
    ],
    [
      'openVorivCasinoResponsive for a part that is not there',
      () => TestBed.inject(GameplayService).openVorivCasinoResponsive({ ...redesigned, type: 'live' }),
      undefined,
    ],
  ])('%s', async (_name, open, address) => {
    await open();
    expect(opened).toEqual(address ? [address] : []);
  });

  it('take the session of a user along', async () => {
    getToken.mockReturnValue('t 1');
    device.isNative.mockReturnValue(true);
    await TestBed.inject(CasinoService).openVorivCasino();
    expect(opened).toEqual(['/voriv?v=2&deviceType=mobile&locale=sr&app=true&sessionId=t+1&userUuid=u1']);
  });
});
