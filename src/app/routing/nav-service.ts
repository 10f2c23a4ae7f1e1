import { Service, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, type Observable } from 'rxjs';
import { AppNavigationRoutes } from './named-routes';

export interface CurrentRoute {
  readonly currentRoute: string;
}

/** Publishes the current route, and checks whether a path is the current one. */
@Service()
export class NavService {
  private readonly router = inject(Router);
  private readonly current = new BehaviorSubject<CurrentRoute>({ currentRoute: AppNavigationRoutes.HOME });
  private lastAddress: string | undefined;

  readonly currentRoute = toSignal(this.current, { requireSync: true });

  updateCurrentRouteUrl(address: string): void {
    console.log('current routeUrl: ', address);
    const isNew = address !== this.lastAddress;
    this.lastAddress = address;
    if (isNew && address && address !== '/') this.current.next({ currentRoute: address });
  }

  getCurrentRouteUrlAsObservable(): Observable<CurrentRoute> {
    return this.current.asObservable();
  }

  isCurrentRoute(path: string): boolean {
    return isSameRoute(this.router.url, path);
  }

  /** Like `isCurrentRoute`, but ignores the query of the current URL. */
  isLikeCurrentRoute(path: string): boolean {
    return isSameRoute(this.router.url.split('?')[0]!, path);
  }

  isLeftMenuTopPrematchSelected(): boolean {
    const { TOP_OFFER, TIME_OFFER, BONUS_OFFER, SUPER_OFFER, SEARCH } = AppNavigationRoutes;
    return [TOP_OFFER, TIME_OFFER, BONUS_OFFER, SUPER_OFFER, SEARCH].some((path) =>
      this.isCurrentRoute(path),
    );
  }
}

function isSameRoute(address: string, path: string): boolean {
  return address === path || address === `/${path}`;
}
