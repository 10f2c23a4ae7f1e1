import { DOCUMENT, Service, inject } from '@angular/core';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings } from '../../core/settings/app-settings';
import { DomainService } from '../../core/settings/domain-service';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Addresses of this site for another device or for an outside service to lead back to. */
@Service()
export class PhoneAddress {
  private readonly settings = inject(AppSettings);
  private readonly domain = inject(DomainService);
  private readonly authState = inject(AuthStateService);
  private readonly location = inject(DOCUMENT).location;

  of(route: string): string {
    const { baseHref } = this.settings.properties ?? {};
    return [this.location.origin, ...(baseHref ? [baseHref] : []), route].join('/');
  }

  /** Whoever opens it goes on as the user of this session. */
  withSession(address: string): string {
    const token = this.authState.getToken();
    if (!token) return address;
    const utkn = this.authState.getUtkn() ?? '';
    const query = `token=${encodeURIComponent(token)}&utkn=${encodeURIComponent(utkn)}`;
    return `${address}${address.includes('?') ? '&' : '?'}${query}`;
  }

  /** For the outside video identification, which leads the user back here and says how it went. */
  leadingBack(session: string): string {
    return `${session}&redirectURL=${this.domain.getVudo2Address() || this.location.origin}&params=status`;
  }

  /** Where a phone verifies the identity of this session's user. */
  ofVerification(): string {
    const configured = this.settings.properties?.['incode.mobileRedirectUrl'];
    return this.withSession(
      typeof configured === 'string' && configured
        ? configured
        : this.of(AppNavigationRoutes.INCODE_VERIFICATION),
    );
  }
}
