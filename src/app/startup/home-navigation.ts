import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { NavigationService } from '../core/session/navigation-service';
import { BootstrapRouterService } from './bootstrap-router-service';
import { AppNavigationRoutes } from '../routing/named-routes';

@Service()
export class HomeNavigation implements NavigationService {
  private readonly nav = inject(NavController);
  private readonly router = inject(BootstrapRouterService);

  /**
   * Does nothing before the first routes are set. Even then, a response can already ask for the home page, but
   * the application is about to open its first page anyway.
   */
  goHome(mode: 'back' | 'forward' | 'root'): Promise<boolean> {
    if (!this.router.isRouterInitialized) return Promise.resolve(false);
    const home = `/${AppNavigationRoutes.HOME}`;
    if (mode === 'back') return this.nav.navigateBack(home);
    return mode === 'forward' ? this.nav.navigateForward(home) : this.nav.navigateRoot(home);
  }
}
