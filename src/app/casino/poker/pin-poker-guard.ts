import { Service, inject } from '@angular/core';
import { type CanActivate, Router } from '@angular/router';
import { first, firstValueFrom, of, timeout } from 'rxjs';
import { ProvidersService } from '../games/providers-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** How long the list of providers may take before poker counts as switched off. */
const PATIENCE = 15000;

/** Opens the poker pages only where the provider and the operator's switch are on. */
@Service()
export class PinPokerGuard implements CanActivate {
  private readonly providers = inject(ProvidersService);
  private readonly parameters = inject(ParameterUtils);
  private readonly router = inject(Router);

  async canActivate(): Promise<boolean> {
    await this.providersKnown();
    if (this.providers.isEnableProvider('PINPOKER') && this.parameters.isIcParameterOn('enablePinPoker')) {
      return true;
    }
    void this.router.navigateByUrl(`/${AppNavigationRoutes.HOME}`);
    return false;
  }

  private providersKnown(): Promise<boolean> {
    const ready = this.providers.isProvidersDataReady().pipe(first(Boolean));
    return firstValueFrom(ready.pipe(timeout({ first: PATIENCE, with: () => of(false) })));
  }
}
