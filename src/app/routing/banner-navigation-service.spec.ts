/*
 * Passes banner links to processPageNavigation under different languages and compares the address
 * that reaches Ionic's NavController. The controller is a mock and the language comes from a stub,
 * so no page is opened.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { BannerNavigationService } from './banner-navigation-service';

it.each([
  ['sr', 'en/sport-betting/top-matches', 'sr/sportsko-kladjenje/top-mecevi'],
  ['sr', 'sr/sportsko-kladjenje/top-mecevi', 'sr/sportsko-kladjenje/top-mecevi'],
  ['en', 'sportsko-kladjenje/top-mecevi', 'en/top-matches'],
  ['en', 'sr/igra/EGT/17/golden-seven', 'en/game/EGT/17/golden-seven'],
])('while the language is %s, the banner link %s opens %s', (language, link, opened) => {
  // The call is made synchronously, so the assertion needs no await. It fails on a second call or
  // an additional argument.
  const navigateForward = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: { navigateForward } },
      { provide: TranslateService, useValue: { getCurrentLang: () => language } },
    ],
  });
  // Settings are filled before the navigation service is first injected.
  const settings = TestBed.inject(AppSettings);
  settings.properties = { instanceCode: 'korme' };
  settings.icParams = { defaultLanguage: 'sr' };
  void TestBed.inject(BannerNavigationService).processPageNavigation(link);
  expect(navigateForward).toHaveBeenCalledExactlyOnceWith(opened);
});
