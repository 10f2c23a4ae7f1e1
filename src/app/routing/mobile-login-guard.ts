import { Service, inject } from '@angular/core';
import { type CanActivate, RedirectCommand, Router } from '@angular/router';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { AppNavigationRoutes } from './named-routes';
import type { RouteOrigin } from './route-origin';

/**
 * Phones have a login page. Desktops are redirected to the home page, which opens the login dialog for the
 * origin `LOGIN`.
 */
@Service()
export class MobileLoginGuard implements CanActivate {
  private readonly viewType = inject(ViewTypeService);
  private readonly router = inject(Router);

  canActivate(): true | RedirectCommand {
    if (this.viewType.isViewTypeMobile()) return true;
    const origin: RouteOrigin = 'LOGIN';
    return new RedirectCommand(this.router.parseUrl(AppNavigationRoutes.HOME), { state: { origin } });
  }
}
