import { Injector, Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { loadBundle } from '../core/start/load-bundle';
import type { IUserInfo } from '../core/user/user-info';
import { AppNavigationRoutes } from '../routing/named-routes';

/** Opens the payment pages. Users who haven't finished their registration are sent there first. */
@Service()
export class PaymentsEntry {
  private readonly injector = inject(Injector);
  private readonly nav = inject(NavController);

  goToPayinPayout({ registrationStatus }: Pick<IUserInfo, 'registrationStatus'>): void {
    if (registrationStatus == null) void this.nav.navigateForward(`/${AppNavigationRoutes.USER_PAYMENTS}`);
    else this.initRegistration();
  }

  private initRegistration(): void {
    loadBundle(() => import('bundles/every-visit')).subscribe(
      (part) => void this.injector.get(part.RegistrationHelperService).initRegistration(),
    );
  }
}
