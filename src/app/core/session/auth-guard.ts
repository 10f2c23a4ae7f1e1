import { Service, inject } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { AuthStateService } from './auth-state-service';

/**
 * Keeps pages of the account from visitors. Leads home by a redirect, as all such guards do: a navigation of its own
 * would leave the closed page in the browser's history, where the way back ends.
 */
@Service()
export class AuthGuard implements CanActivate {
  private readonly authState = inject(AuthStateService);
  private readonly router = inject(Router);

  canActivate(): true | UrlTree {
    return this.authState.isAuthenticated() || this.router.parseUrl('/home');
  }
}
