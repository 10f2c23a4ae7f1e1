import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

/** Opens the internal link of a banner; the route table knows the words of every language. */
@Service()
export class BannerNavigationService {
  private readonly nav = inject(NavController);

  processPageNavigation(link: string): Promise<boolean> {
    return this.nav.navigateForward(link);
  }
}
