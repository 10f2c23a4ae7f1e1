import { Service, inject } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { first, firstValueFrom, of, timeout } from 'rxjs';
import { ProvidersService } from '../games/providers-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { PokerService } from './poker-service';

/** Timeout for the list of providers in ms. Afterwards, poker counts as switched off. */
const PROVIDERS_TIMEOUT = 15000;

/** Allows the poker pages only if the provider and the operator's switch are on. */
@Service()
export class PinPokerGuard implements CanActivate {
  private readonly providers = inject(ProvidersService);
  private readonly pokerService = inject(PokerService);
  private readonly router = inject(Router);

  async canActivate(): Promise<true | UrlTree> {
    await this.waitForProviders();
    return this.pokerService.isPinPokerEnabled() || this.router.parseUrl(`/${AppNavigationRoutes.HOME}`);
  }

  private waitForProviders(): Promise<boolean> {
    const ready = this.providers.isProvidersDataReady().pipe(first(Boolean));
    return firstValueFrom(ready.pipe(timeout({ first: PROVIDERS_TIMEOUT, with: () => of(false) })));
  }
}
