import { provideLocationMocks } from '@angular/common/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter, withRouterConfig } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { OverlayService } from '../core/overlays/overlay-service';
import { FailedNavigationHandler } from './failed-navigation-handler';
import { AppNavigationRoutes } from './named-routes';

describe('FailedNavigationHandler', () => {
  let router: Router;
  let isOnline: boolean;
  const overlays = { toast: vi.fn() };

  beforeEach(() => {
    isOnline = true;
    overlays.toast.mockClear();
    vi.spyOn(console, 'error').mockReturnValue();
    AppNavigationRoutes.HOME = 'home';
    const download = async () => {
      if (!isOnline) throw new Error('offline');
      return [];
    };
    const routes = [
      { path: 'home', children: [] },
      { path: 'refused', children: [], canActivate: [() => false] },
      { path: 'page', loadChildren: download },
    ];
    TestBed.configureTestingModule({
      providers: [
        provideRouter(routes, withRouterConfig({ resolveNavigationPromiseOnError: true })),
        provideLocationMocks(),
        provideTranslateService(),
        { provide: OverlayService, useValue: overlays },
        {
          provide: NavController,
          useValue: { navigateRoot: (address: string) => router.navigateByUrl(address) },
        },
      ],
    });
    router = TestBed.inject(Router);
    TestBed.inject(FailedNavigationHandler).init();
  });

  afterEach(() => vi.useRealTimers());

  it('goes home when the first page is refused', async () => {
    await router.navigateByUrl('/refused');
    await vi.waitFor(() => expect(router.url).toBe('/home'));
  });

  it('leaves the user on the page before a refused one', async () => {
    await router.navigateByUrl('/page');
    await router.navigateByUrl('/refused');
    expect(router.url).toBe('/page');
    expect(overlays.toast).not.toHaveBeenCalled();
  });

  it('asks for the first page until it arrives', async () => {
    vi.useFakeTimers();
    isOnline = false;
    await router.navigateByUrl('/page');
    await vi.advanceTimersByTimeAsync(3000);
    expect(router.url).toBe('/');
    isOnline = true;
    await vi.advanceTimersByTimeAsync(3000);
    expect(router.url).toBe('/page');
    await vi.waitFor(() => expect(overlays.toast).toHaveBeenCalledTimes(2));
  });

  it('tells that a later page did not arrive, and asks no more', async () => {
    await router.navigateByUrl('/home');
    isOnline = false;
    await router.navigateByUrl('/page');
    await vi.waitFor(() => expect(overlays.toast).toHaveBeenCalledOnce());
    expect(router.url).toBe('/home');
  });
});
