import { provideLocationMocks } from '@angular/common/testing';
import { TestBed } from '@angular/core/testing';
import { type ActivatedRouteSnapshot, type Route, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, EMPTY } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ProvidersService } from '../casino/games/providers-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { AppSettings } from '../core/settings/app-settings';
import type { ViewType } from '../core/settings/view-type';
import type { IUserInfo } from '../core/user/user-info';
import { UserInfoService } from '../core/user/user-info-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { MissingProof } from '../registration/verification/missing-proof';
import { UserDialogs } from '../shared-ui/user-dialogs';
import { buildAppRoutes } from './app-routes';
import { AppNavigationRoutes, NavigationRouteTemplates } from '../routing/named-routes';
import { RouterService } from '../routing/router-service';

const verified = { registrationStatus: null, documentStatus: 1 } as Partial<IUserInfo>;

describe.each<ViewType>(['MOBILE', 'DESKTOP'])('buildAppRoutes for %s', (viewType) => {
  let router: Router;
  let user: Partial<IUserInfo> | null;
  let providersReady: BehaviorSubject<boolean>;
  const nav = { navigateForward: vi.fn() };
  /** Called with the name of the dialog that a refused user sees. */
  const shown = vi.fn();

  beforeEach(() => {
    user = verified;
    providersReady = new BehaviorSubject(true);
    const providers = { isProvidersDataReady: () => providersReady, isEnableProvider: () => true };
    TestBed.configureTestingModule({
      providers: [
        provideLocationMocks(),
        provideTranslateService(),
        { provide: NavController, useValue: nav },
        { provide: MissingProof, useValue: { askFor: () => shown('proof') } },
        { provide: ProvidersService, useValue: providers },
        { provide: UserDialogs, useValue: { open: shown } },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => user, iUserInfoData: EMPTY } },
        { provide: ViewTypeService, useValue: { isViewTypeMobile: () => viewType === 'MOBILE' } },
      ],
    });
    const settings = TestBed.inject(AppSettings);
    settings.languages = ['en', 'sr'];
    settings.properties = { instanceCode: 'korme' };
    settings.icParams = { showAMLConsentPopup: 'true', enablePinPoker: 'true' };
    TestBed.inject(AuthStateService).setToken('token', null, null, null);
    router = TestBed.inject(Router);
    setUp(true);
  });

  const setUp = (isLanguageInAddress: boolean) =>
    TestBed.inject(RouterService).setupRouter(
      buildAppRoutes(viewType, isLanguageInAddress),
      AppNavigationRoutes,
      NavigationRouteTemplates,
      'en',
    );
  const openPage = () => {
    let route: ActivatedRouteSnapshot = router.routerState.snapshot.root;
    while (route.firstChild) route = route.firstChild;
    return route;
  };
  const pagesOf = (routes: readonly Route[], before = ''): [string, Route][] =>
    routes.flatMap((route) =>
      route.loadChildren
        ? [[`${before}/${route.path}`, route]]
        : pagesOf(route.children ?? [], `${before}/${route.path}`),
    );

  // Loads the code of every page, which takes a while on a busy machine.
  it('opens every page at its own address', async () => {
    const pages = pagesOf(router.config);
    expect(pages.map(([path]) => path)).toEqual(expect.arrayContaining(['/en/home', '/en/ban']));
    const onPhonesOnly = viewType === 'DESKTOP' ? ['/en/login', '/en/search/snap', '/en/profile'] : [];
    for (const [path, route] of pages) {
      if (onPhonesOnly.includes(path)) continue;
      expect([path, await router.navigateByUrl(path.replaceAll(':', 'a-'))]).toEqual([path, true]);
      expect([path, openPage().parent?.routeConfig]).toEqual([path, route]);
    }
  }, 120_000);

  it.each([
    ['/', '/en/home'],
    ['/en', '/en/home'],
    ['/en/no-such-page', '/en/home'],
    ['/home', '/en/home'],
    ['/sr/sportsko-kladjenje/top-mecevi?day=2', '/en/sport-betting/top-matches?day=2'],
    ['/sr/igra/EGT/17/pretraga', '/en/game/EGT/17/pretraga'],
    ['/sr/transakcije', '/en/profile-transactions'],
    ['/sr/nema-te-strane', '/en/home'],
    ['/user-payments', '/en/user-payments'],
    ['/user-login', viewType === 'MOBILE' ? '/en/login' : '/en/home'],
  ])('redirects "%s" to "%s"', async (address, landed) => {
    await router.navigateByUrl(address);
    expect(router.url).toBe(landed);
  });

  it('works without the language in the address', async () => {
    TestBed.inject(AppSettings).icParams!['showLanguageInURL'] = 'false';
    setUp(false);
    await router.navigateByUrl('/sport-betting/top-matches');
    expect(router.url).toBe('/sport-betting/top-matches');
    await router.navigateByUrl('/');
    expect(router.url).toBe('/home');
    await router.navigateByUrl('/sportsko-kladjenje/top-mecevi');
    expect(router.url).toBe('/sport-betting/top-matches');
  });

  it('passes the data of the route and the parameters of the address to the page', async () => {
    await router.navigateByUrl('/en/sport-betting/football/S/england/7/premier-league/45');
    expect(openPage().params).toMatchObject({ sportId: 'S', leagueId: '45' });
    await router.navigateByUrl('/en/esport');
    expect(openPage().data).toEqual({ origin: 'ODDIN' });
  });

  it.each([
    ['a visitor', null, '/en/bank-payin/tizi', '/en/home', null],
    ['a blocked user', { ...verified, amlBlocked: true }, '/en/bank-payin/tizi', '/', 'aml-consent-popup'],
    ['a blocked user', { ...verified, amlBlocked: true }, '/en/esport', '/', 'aml-consent-popup'],
    [
      'a blocked user',
      { ...verified, amlBlocked: true },
      '/en/bank-payin/bet-places',
      '/en/bank-payin/bet-places',
      null,
    ],
    [
      'an unverified user',
      { identificationStatus: 4, amlBlocked: true },
      '/en/bank-payout/generate-tan',
      '/',
      'proof',
    ],
    ['a user without documents', { documentStatus: 0 }, '/en/bank-payout/generate-tan', '/', 'proof'],
  ])('when %s (%o) opens "%s", shows "%s"', async (_who, record, address, landed, dialog) => {
    user = record;
    if (!record) TestBed.inject(AuthStateService).setToken(null, null, null, null);
    shown.mockClear();
    await router.navigateByUrl(address);
    await vi.waitFor(() => expect(router.url).toBe(landed));
    expect(shown.mock.calls.map(([name]) => name)).toEqual(dialog ? [dialog] : []);
  });

  it('opens poker when the providers have loaded, or the home page if poker is disabled', async () => {
    providersReady.next(false);
    const opened = router.navigateByUrl('/en/poker');
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(router.url).toBe('/');
    providersReady.next(true);
    expect(await opened).toBe(true);

    TestBed.inject(AppSettings).icParams!['enablePinPoker'] = 'TRUE';
    await router.navigateByUrl('/en/poker-game');
    await vi.waitFor(() => expect(router.url).toBe('/en/home'));
  });
});
