import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { GameplayService } from '../games/gameplay-service';
import { CasinoService } from './casino-service';

const SITES = {
  VORIV_URL: 'v',
  EASIT_URL: 'e',
  casinoLiveUrl: 'vl',
  easitCasinoLiveUrl: 'el',
  vorivBuyBonusUrlMob: 'vm',
  vorivBuyBonusUrlDesk: 'vd',
  easitBuyBonusMob: 'em',
  easitBuyBonus: 'ed',
};
const USER = '&sessionId=t1&userUuid=u1';

describe('addresses of the external casinos', () => {
  let environment: {
    native: boolean;
    phone: boolean;
    desktop: boolean;
    token: string | null;
    uuid: string | null;
  };
  let left: string[];

  beforeEach(() => {
    environment = { native: false, phone: true, desktop: false, token: 't1', uuid: 'u1' };
    left = [];
    const user = () => environment.uuid && { uuid: environment.uuid };
    const leave = (address: string) => void left.push(address);
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        {
          provide: PlatformService,
          useValue: { isNative: () => environment.native, isMobileDevice: () => environment.phone },
        },
        { provide: AuthStateService, useValue: { getToken: () => environment.token } },
        {
          provide: UserInfoService,
          useValue: {
            getIUserInfo: async () => user(),
            iUserInfoData: {
              get value() {
                return user();
              },
            },
          },
        },
        { provide: ViewTypeService, useValue: { isViewTypeDesktop: () => environment.desktop } },
        { provide: InAppBrowserService, useValue: { openExternalLinkInDefaultBrowser: leave } },
      ],
    });
    TestBed.inject(TranslateService).use('sr_ME');
    Object.assign(TestBed.inject(AppSettings), { icParams: { ...SITES } });
    TestBed.inject(GameplayService)
      .browserObservable()
      .subscribe(({ url }) => leave(url));
  });

  const casino = () => TestBed.inject(CasinoService);
  const games = () => TestBed.inject(GameplayService);
  const redesigned = { isMobile: true, isRedesign: true, redirectParams: '' };

  it.each([
    ['slots', () => casino().openVorivCasino(), `v?deviceType=mobile&v=2&locale=sr${USER}`],
    [
      'slots, with a target to redirect to',
      () => casino().openVorivCasino('game=1%202#top'),
      `v?deviceType=mobile&v=2&locale=sr&redirectParams=game=1%202${USER}`,
    ],
    ['live tables', () => casino().openLiveVorivCasino(), `vl?deviceType=mobile&v=2&locale=sr${USER}`],
    [
      'the buy-bonus section',
      () => casino().openBuyBonusSectionVoriv(),
      `v?deviceType=mobile&v=2&locale=sr${USER}&tab=vm`,
    ],
    ['slots, from the menu', () => games().openVorivCasino(), `v?deviceType=mobile&v=2&app=true${USER}`],
    [
      'the redesigned live tables',
      () => games().openVorivCasinoResponsive({ ...redesigned, type: 'live' }),
      `el?deviceType=mobile&v=2&locale=sr&app=true&redirectParams=${USER}`,
    ],
    [
      'the redesigned buy-bonus section',
      () => games().openVorivCasinoResponsive({ ...redesigned, type: 'buy-bonus' }),
      `e?deviceType=mobile&v=2&locale=sr&app=true&redirectParams=&tab=em${USER}`,
    ],
    [
      'the older live tables, on a desktop',
      () =>
        games().openVorivCasinoResponsive({
          ...redesigned,
          isMobile: false,
          isRedesign: false,
          type: 'live',
        }),
      `vl?deviceType=desk&v=2&locale=sr&app=true&redirectParams=${USER}`,
    ],
  ])('opens %s in the browser', async (_name, open, address) => {
    await open();
    expect(left).toEqual([address]);
  });

  it.each([
    ['slots', () => casino().openVorivCasinoSub(), `v?deviceType=desk&v=2&locale=sr${USER}`],
    ['live tables', () => casino().openLiveVorivCasinoSub(), `vl?deviceType=desk&v=2&locale=sr${USER}`],
    [
      'the buy-bonus section',
      () => casino().openBuyBonusSectionVorivSub(),
      `v?deviceType=desk&v=2&locale=sr${USER}&tab=vd`,
    ],
    [
      'the redesigned slots',
      () => casino().openVorivCasinoSub(null, true),
      `e?deviceType=desk&v=2&locale=sr${USER}`,
    ],
    [
      'the redesigned live tables',
      () => casino().openVorivCasinoSub(null, true, 'live'),
      `el?deviceType=desk&v=2&locale=sr${USER}`,
    ],
    [
      'the redesigned buy-bonus section',
      () => casino().openVorivCasinoSub(null, true, 'buy-bonus'),
      `e?deviceType=desk&v=2&locale=sr&tab=ed${USER}`,
    ],
  ])('returns the address of %s for an iframe on a desktop', async (_name, address, expected) => {
    Object.assign(environment, { phone: false, desktop: true });
    expect(await address()).toBe(expected);
    expect(left).toEqual([]);
  });

  it.each([
    ['a guest', { token: null, uuid: null }],
    ['a session with an unknown user', { uuid: null }],
  ])('adds no session for %s', async (_name, who) => {
    Object.assign(environment, who, { native: true });
    const address = 'deviceType=mobile&v=2&locale=sr&app=true';
    expect(await casino().openVorivCasinoSub()).toBe(`v?${address}`);
    expect(casino().openLiveVorivCasinoSub()).toBe(`vl?${address}`);
  });

  it('returns and opens no address for a casino that is not set up', async () => {
    Object.assign(TestBed.inject(AppSettings), { icParams: { VORIV_URL: 'v', easitBuyBonusMob: 'em' } });
    expect(await casino().openVorivCasinoSub(null, true, 'buy-bonus')).toBeNull();
    expect(casino().openLiveVorivCasinoSub()).toBeNull();
    await casino().openLiveVorivCasino();
    await games().openVorivCasinoResponsive({ ...redesigned, type: null });
    expect(left).toEqual([]);
  });
});
