import { Service, inject } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { ViewTypeService } from './view-type-service';

/** Redirects mobile pages to the home page in the desktop view. */
@Service()
export class MobileViewGuard implements CanActivate {
  private readonly viewType = inject(ViewTypeService);
  private readonly router = inject(Router);

  canActivate(): true | UrlTree {
    return this.viewType.isViewTypeMobile() || this.router.parseUrl('/');
  }
}
