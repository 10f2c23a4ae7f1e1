import { Service, inject } from '@angular/core';
import { type CanActivate, Router } from '@angular/router';
import { AuthStateService } from './auth-state-service';

/** Keeps pages of the account from visitors. */
@Service()
export class AuthGuard implements CanActivate {
  private readonly authState = inject(AuthStateService);
  private readonly router = inject(Router);

  canActivate(): boolean {
    if (this.authState.isAuthenticated()) return true;
    void this.router.navigateByUrl('/home');
    return false;
  }
}
