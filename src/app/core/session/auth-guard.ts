import { Service, inject } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { AuthStateService } from './auth-state-service';

/**
 * Redirects visitors from account pages to the home page. All guards return a redirect instead of navigating
 * themselves: that would leave the closed page in the browser's history, and the back button would get stuck
 * there.
 */
@Service()
export class AuthGuard implements CanActivate {
  private readonly authState = inject(AuthStateService);
  private readonly router = inject(Router);

  canActivate(): true | UrlTree {
    return this.authState.isAuthenticated() || this.router.parseUrl('/home');
  }
}
