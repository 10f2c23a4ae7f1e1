import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { NavigationService } from '../core/session/navigation-service';
import { BootstrapRouterService } from './bootstrap-router-service';
import { AppNavigationRoutes } from '../routing/named-routes';

@Service()
export class HomeNavigation implements NavigationService {
  private readonly nav = inject(NavController);
  private readonly router = inject(BootstrapRouterService);

  /** Before the first routes stand, an answer of the start can already ask to go home: that is where it begins. */
  goHome(mode: 'back' | 'forward' | 'root'): Promise<boolean> {
    if (!this.router.isRouterInitialized) return Promise.resolve(false);
    const home = `/${AppNavigationRoutes.HOME}`;
    if (mode === 'back') return this.nav.navigateBack(home);
    return mode === 'forward' ? this.nav.navigateForward(home) : this.nav.navigateRoot(home);
  }
}
