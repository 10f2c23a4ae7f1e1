import { Location } from '@angular/common';
import { provideLocationMocks } from '@angular/common/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { AppNavigationRoutes, type NavigationRouteName, NavigationRouteTemplates } from './named-routes';
import { RouterService } from './router-service';

describe('RouterService', () => {
  let settings: AppSettings;
  let service: RouterService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideLocationMocks()] });
    settings = TestBed.inject(AppSettings);
    settings.languages = ['sr', 'en', 'mk', 'de'];
    settings.properties = { instanceCode: 'korme' };
    settings.icParams = { defaultLanguage: 'sr' };
    service = TestBed.inject(RouterService);
  });

  const setUp = (language?: string) =>
    service.setupRouter([], AppNavigationRoutes, NavigationRouteTemplates, language);

  it.each<[NavigationRouteName, string, string, string]>([
    ['HOME', 'sr', 'korme', 'sr/pocetna'],
    ['TOP_OFFER', 'sr', 'korme', 'sr/sportsko-kladjenje/top-mecevi'],
    ['TOP_OFFER', 'en', 'korme', 'en/sport-betting/top-matches'],
    ['QR_DEPOSIT', 'sr', 'korme', 'sr/banka-uplata/qr-uplata'],
    ['QR_DEPOSIT', 'sr', 'korrs', 'sr/uplata/qr-uplata'],
    ['QR_DEPOSIT', 'en', 'korrs', 'en/bank-payin/qr-deposit'],
    ['BANK_ACCOUNT_ADMINISTRATION', 'mk', 'kormk', 'mk/bank-account-administration'],
    ['LOBBY_GAME', 'sr', 'korme', 'sr/igra/${provider}/${gameId}/${gameName}'],
    ['LOGIN_DESK', 'sr', 'korme', 'log-in'],
    ['HOME', 'de', 'korme', 'de/pocetna'],
  ])('translates %s to "%s" in "%s": %s', (name, language, instanceCode, path) => {
    settings.properties = { instanceCode };
    setUp(language);
    expect(AppNavigationRoutes[name]).toBe(path);
  });

  it('uses the segments of another edition if the platform names one', () => {
    settings.properties = { instanceCode: 'korme', routeTranslateInstanceCode: 'korrs' };
    expect(service.translatePath('locale/bank-payin', 'sr')).toBe('sr/uplata');
  });

  it('translates all named routes again for each language', () => {
    setUp('sr');
    setUp('en');
    const paths = Object.entries(AppNavigationRoutes);
    expect(paths.length).toBe(164);
    expect(
      paths.filter(([, path]) => path.split('/').some((part) => part === 'sr' || part === 'locale')),
    ).toEqual([]);
  });

  it('omits the language from all URLs if the operator hides it', () => {
    settings.icParams = { defaultLanguage: 'sr', showLanguageInURL: 'false' };
    const start = { path: '', pathMatch: 'full', redirectTo: 'home' } as const;
    const routes = [{ path: 'locale', children: [start, { path: 'offer/:sport', children: [] }] }];
    service.setupRouter(routes, AppNavigationRoutes, NavigationRouteTemplates);
    expect(AppNavigationRoutes.TOP_OFFER).toBe('sportsko-kladjenje/top-mecevi');
    expect(TestBed.inject(Router).config).toMatchObject([
      { path: '', children: [{ path: '', redirectTo: 'pocetna' }, { path: 'sportsko-kladjenje/:sport' }] },
    ]);
  });

  it('has installed the new routes and names before it signals that the setup is finished', () => {
    const seen: unknown[] = [];
    service
      .getRouterSetupFinishedObservable()
      .subscribe(() => seen.push(AppNavigationRoutes.HOME, TestBed.inject(Router).config[0]!.path));
    service.setupRouter(
      [{ path: 'locale/home', children: [] }],
      AppNavigationRoutes,
      NavigationRouteTemplates,
      'en',
    );
    expect(seen).toEqual(['en/home', 'en/home']);
  });

  it.each([
    ['/sr/en/pocetna', 'mk', 'en'],
    ['/en?agent=x', 'mk', 'mk'],
    ['/results', 'fr', 'sr'],
    ['', null, 'sr'],
  ])('at "%s" with "%s" stored, chooses "%s" and stores it', (address, stored, language) => {
    if (stored) localStorage.setItem('lang', stored);
    TestBed.inject(Location).go(address);
    expect(service.getLanguage()).toBe(language);
    expect(localStorage.getItem('lang')).toBe(language);
  });

  it('detects the language if the given one is not supported', () => {
    setUp('fr');
    expect(AppNavigationRoutes.HOME).toBe('sr/pocetna');
  });
});
