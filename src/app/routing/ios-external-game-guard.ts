import { DOCUMENT, Service, inject } from '@angular/core';
import type { ActivatedRouteSnapshot, CanActivate, RouterStateSnapshot } from '@angular/router';
import { PlatformService } from '../core/device/platform-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { DomainService } from '../core/settings/domain-service';
import { externalGameAddress } from './external-game-address';

/**
 * The native iOS app is not allowed to run these games, so it opens them on the web site, in the system browser.
 */
@Service()
export class IosExternalGameGuard implements CanActivate {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly platform = inject(PlatformService);
  private readonly domain = inject(DomainService);
  private readonly authState = inject(AuthStateService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): boolean {
    if (!this.platform.isPlatformIos()) return true;

    const session = this.authState.isAuthenticated()
      ? { token: this.authState.getToken() ?? '', utkn: this.authState.getUtkn() ?? '' }
      : null;
    // Don't open this as an external link: those are reported to analytics, and this URL contains the session.
    this.window.open(externalGameAddress(this.domain.getVudo2Address(), url, session), '_top')?.focus();
    return false;
  }
}
