/*
 * Drives FailedNavigationHandler with a real router, whose routes succeed, are refused by a guard
 * or fail to load. The cases differ in whether a page has already opened, because that decides
 * between staying and recovering. Failed navigations resolve instead of rejecting, so the tests
 * can await them and then check the URL and the toasts.
 */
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
    // Reads isOnline when the route is loaded, so a test can change the connection between two
    // attempts.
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
    // Must run before the first navigation, since router events aren't replayed to late
    // subscribers.
    TestBed.inject(FailedNavigationHandler).init();
  });

  afterEach(() => vi.useRealTimers());

  // The handler starts the second navigation without the first one waiting for it, hence the
  // polling.
  it('opens the home page if a guard rejects the first page', async () => {
    await router.navigateByUrl('/refused');
    await vi.waitFor(() => expect(router.url).toBe('/home'));
  });

  it('stays on the current page if a guard rejects the next one', async () => {
    await router.navigateByUrl('/page');
    await router.navigateByUrl('/refused');
    expect(router.url).toBe('/page');
    expect(overlays.toast).not.toHaveBeenCalled();
  });

  // The attempts at 0 and 3000 ms fail and the one at 6000 ms succeeds, so two toasts are
  // expected.
  it('retries the first page until it loads', async () => {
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

  // With /home open, the failure leaves the URL alone and schedules no retry. The toast is polled
  // for because the overlay service is imported on demand.
  it('shows an error if a later page fails to load, without retrying', async () => {
    await router.navigateByUrl('/home');
    isOnline = false;
    await router.navigateByUrl('/page');
    await vi.waitFor(() => expect(overlays.toast).toHaveBeenCalledOnce());
    expect(router.url).toBe('/home');
  });
});
