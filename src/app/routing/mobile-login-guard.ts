import { Service, inject } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { AppNavigationRoutes } from './named-routes';
import type { RouteOrigin } from './route-origin';

/** The login is a page on phones; on the desktop the home page opens it as a dialog for this origin. */
@Service()
export class MobileLoginGuard implements CanActivate {
  private readonly viewType = inject(ViewTypeService);
  private readonly nav = inject(NavController);

  canActivate(): boolean {
    if (this.viewType.isViewTypeMobile()) return true;
    const origin: RouteOrigin = 'LOGIN';
    void this.nav.navigateForward(AppNavigationRoutes.HOME, { state: { origin } });
    return false;
  }
}
