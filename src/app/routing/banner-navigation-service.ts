import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

/** Opens the internal link of a banner. The link may be in any language: the router translates it. */
@Service()
export class BannerNavigationService {
  private readonly nav = inject(NavController);

  processPageNavigation(link: string): Promise<boolean> {
    return this.nav.navigateForward(link);
  }
}
