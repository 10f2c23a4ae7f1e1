import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppNavigationRoutes } from './named-routes';
import { NavService } from './nav-service';

describe('NavService', () => {
  const router = { url: '/' };
  let nav: NavService;

  beforeEach(() => {
    vi.spyOn(console, 'log').mockReturnValue();
    TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: router }] });
    nav = TestBed.inject(NavService);
  });

  it('publishes every new route once', () => {
    const routes: string[] = [];
    nav.getCurrentRouteUrlAsObservable().subscribe(({ currentRoute }) => routes.push(currentRoute));
    ['/', '/sr/a', '/sr/a', '', '/sr/b'].forEach((address) => nav.updateCurrentRouteUrl(address));
    expect(routes).toEqual([AppNavigationRoutes.HOME, '/sr/a', '/sr/b']);
  });

  it.each([
    ['/sr/a', 'sr/a', true, true],
    ['/sr/a', '/sr/a', true, true],
    ['/sr/a?day=1', 'sr/a', false, true],
    ['/sr/ab', 'sr/a', false, false],
  ])('at %s, %s is the current route: %s; ignoring the query: %s', (url, path, exactly, like) => {
    router.url = url;
    expect([nav.isCurrentRoute(path), nav.isLikeCurrentRoute(path)]).toEqual([exactly, like]);
  });
});
