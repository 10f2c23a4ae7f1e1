import { DOCUMENT, Service, inject } from '@angular/core';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings } from '../../core/settings/app-settings';
import { DomainService } from '../../core/settings/domain-service';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Addresses of this site that another device opens, or to which an external service returns. */
@Service()
export class SiteAddress {
  private readonly settings = inject(AppSettings);
  private readonly domain = inject(DomainService);
  private readonly authState = inject(AuthStateService);
  private readonly location = inject(DOCUMENT).location;

  of(route: string): string {
    return [this.location.origin, this.settings.properties?.baseHref, route].filter(Boolean).join('/');
  }

  /** Adds the session to the address, so that the other device is logged in as the same user. */
  withSession(address: string): string {
    const token = this.authState.getToken();
    if (!token) return address;
    const utkn = this.authState.getUtkn() ?? '';
    const query = `token=${encodeURIComponent(token)}&utkn=${encodeURIComponent(utkn)}`;
    return `${address}${address.includes('?') ? '&' : '?'}${query}`;
  }

  /** Adds the return address for the external video identification. It returns the result as `status`. */
  withReturnAddress(session: string): string {
    return `${session}&redirectURL=${this.domain.getVudo2Address() || this.location.origin}&params=status`;
  }

  /** Returns the address at which the user verifies their identity on a phone. */
  ofVerification(): string {
    const configured = this.settings.properties?.['incode.mobileRedirectUrl'];
    return this.withSession(
      typeof configured === 'string' && configured
        ? configured
        : this.of(AppNavigationRoutes.INCODE_VERIFICATION),
    );
  }
}
