import { provideLocationMocks } from '@angular/common/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import type { ViewType } from '../core/settings/view-type';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { BootstrapRouterService } from './bootstrap-router-service';

describe('BootstrapRouterService', () => {
  let viewType: BehaviorSubject<ViewType | null>;
  let router: Router;
  let service: BootstrapRouterService;
  const nav = { navigateRoot: vi.fn() };
  const replaced = { replaceUrl: true };

  beforeEach(() => {
    vi.useFakeTimers();
    nav.navigateRoot.mockClear();
    viewType = new BehaviorSubject<ViewType | null>('MOBILE');
    TestBed.configureTestingModule({
      providers: [
        provideLocationMocks(),
        provideTranslateService(),
        { provide: NavController, useValue: nav },
        { provide: ViewTypeService, useValue: { getViewTypeAsObservable: () => viewType } },
      ],
    });
    const settings = TestBed.inject(AppSettings);
    settings.languages = ['sr', 'en'];
    settings.properties = { instanceCode: 'korme', baseHref: 'mob' };
    settings.icParams = { defaultLanguage: 'sr' };
    router = TestBed.inject(Router);
    service = TestBed.inject(BootstrapRouterService);
  });

  afterEach(() => vi.useRealTimers());

  const hasShells = () => router.config.some((route) => route.children);

  it.each([
    ['/', true],
    ['/mob', true],
    ['/mob/', true],
    ['/mob/sr', false],
    ['/sr/rezultati', false],
  ])('with the path "%s", opens the home page: %s', (path, isHome) => {
    history.replaceState(null, '', path);
    service.init('MOBILE');
    expect(service.isRouterInitialized).toBe(true);
    expect(nav.navigateRoot.mock.calls).toEqual(isHome ? [['sr/pocetna', replaced]] : []);
  });

  it('opens the home page in the new language after the routes have changed', () => {
    history.replaceState(null, '', '/sr/rezultati');
    service.init('MOBILE');
    service.reload('en', 'MOBILE');
    expect(nav.navigateRoot).not.toHaveBeenCalled();
    vi.advanceTimersByTime(10);
    expect(nav.navigateRoot.mock.calls).toEqual([['en/home', replaced]]);
  });

  it('keeps the page and the language when the window width crosses the threshold', () => {
    viewType.next('DESKTOP');
    history.replaceState(null, '', '/sr/rezultati');
    service.init('DESKTOP');
    expect(hasShells()).toBe(true);
    TestBed.inject(LocaleStateService).setLocale('en');
    router.navigated = true;
    vi.spyOn(router, 'url', 'get').mockReturnValue('/en/results?day=2');

    viewType.next('DESKTOP');
    viewType.next('MOBILE');
    vi.advanceTimersByTime(10);
    expect(hasShells()).toBe(false);
    expect(nav.navigateRoot.mock.calls).toEqual([['/en/results?day=2', replaced]]);
  });

  it('keeps the address of the first page if that is still loading', () => {
    service.init('MOBILE');
    nav.navigateRoot.mockClear();
    void router.navigateByUrl('/sr/rezultati?day=2');
    viewType.next('DESKTOP');
    vi.advanceTimersByTime(10);
    expect(nav.navigateRoot.mock.calls).toEqual([['/sr/rezultati?day=2', replaced]]);
  });
});
