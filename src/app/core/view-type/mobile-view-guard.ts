import { Service, inject } from '@angular/core';
import { type CanActivate, Router } from '@angular/router';
import { ViewTypeService } from './view-type-service';

/** Keeps phone pages out of the desktop view. */
@Service()
export class MobileViewGuard implements CanActivate {
  private readonly viewType = inject(ViewTypeService);
  private readonly router = inject(Router);

  canActivate(): boolean {
    if (this.viewType.isViewTypeMobile()) return true;
    void this.router.navigateByUrl('/');
    return false;
  }
}
