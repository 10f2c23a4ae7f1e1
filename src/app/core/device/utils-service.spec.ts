import { TestBed } from '@angular/core/testing';
import { Platform } from '@ionic/angular/platform';
import { provideTranslateService } from '@ngx-translate/core';
import { describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { AppVersion } from './app-version';
import { PlatformService } from './platform-service';
import { UtilsService } from './utils-service';

const PHONE = 'Mozilla/5.0 (Linux; Android 14) Chrome/130.0 Mobile';
const DESKTOP = 'Mozilla/5.0 (X11; Linux x86_64) Chrome/130.0';

function utilsOn(tags: string[], userAgent = PHONE): UtilsService {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
  const toolkit = { is: (tag: string) => tags.includes(tag), ready: async () => '' };
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Platform, useValue: toolkit }],
  });
  return TestBed.inject(UtilsService);
}

describe('UtilsService', () => {
  it.each([
    ['the Android app', ['capacitor', 'android'], PHONE, 'Android', 'MD', ['androidVersion', AppVersion]],
    ['the iOS app', ['capacitor', 'ios', 'ipad'], PHONE, 'IOS', 'MD', ['iosVersion', AppVersion]],
    ['another app', ['capacitor'], PHONE, 'Unknown', 'MD', ['mobileVersion', '']],
    ['a phone browser', ['android'], PHONE, 'Browser', 'M', ['mobileVersion', '']],
    ['a desktop browser', [], DESKTOP, 'Browser', 'M', ['mobileVersion', '']],
  ])('recognizes %s', (_name, tags, userAgent, platform, deviceType, [key, value]) => {
    const utils = utilsOn(tags, userAgent);
    const isNative = tags.includes('capacitor');
    expect(utils.getClientPlatform()).toBe(platform);
    expect(utils.getDeviceType()).toBe(deviceType);
    expect(utils.getClientVersion()).toEqual({ key, value });
    expect(utils.isPlatformMobileBrowser()).toBe(!isNative && userAgent === PHONE);
    expect(utils.isPlatformDesktop()).toBe(!isNative && userAgent === DESKTOP);
  });

  it('reports Android in a phone browser, unlike PlatformService', () => {
    expect(utilsOn(['android']).isPlatformAndroid()).toBe(true);
    expect(TestBed.inject(PlatformService).isPlatformAndroid()).toBe(false);
  });

  it('requests desktop images if the operator is configured so', () => {
    const utils = utilsOn(['capacitor', 'ios']);
    TestBed.inject(AppSettings).properties = { applicationTypeOverrider: { images: 'DESKTOP' } };
    expect(utils.getDeviceType()).toBe('D');
  });

  it.each([['android'], ['ios']])(
    'selects the text of a tapped field on %s, even in number fields',
    (system) => {
      const utils = utilsOn([system]);
      const field = document.createElement('input');
      const select = vi.spyOn(field, 'select');
      field.addEventListener('click', (event) => utils.selectAll(event));
      field.value = '100';
      field.click();
      expect([field.selectionStart, field.selectionEnd]).toEqual([0, 3]);
      select.mockClear();
      field.type = 'number';
      field.click();
      expect(select).toHaveBeenCalledOnce();
    },
  );

  it('enters and leaves fullscreen with the functions that the browser supports', async () => {
    const utils = utilsOn([]);
    const root = document.documentElement;
    const page = Object.assign(document, {
      webkitFullscreenElement: null as Element | null,
      webkitExitFullscreen: () => (page.webkitFullscreenElement = null),
    });
    Object.assign(root, { webkitRequestFullscreen: () => (page.webkitFullscreenElement = root) });
    await utils.openFullscreen();
    expect(utils.isFullScreen()).toBe(root);
    await utils.closeFullscreen();
    expect(utils.isFullScreen()).toBeNull();
  });
});
