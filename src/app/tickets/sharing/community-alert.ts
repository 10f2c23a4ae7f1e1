import { Service, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../../core/overlays/overlay-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { COMMUNITY_OUTCOMES, type CommunityOutcome } from './community-outcomes';

/** Tells the user how the community has responded to a shared ticket. */
@Service()
export class CommunityAlert {
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly menus = inject(MenuController);
  private readonly nav = inject(NavController);

  /** Calls `onClose` when the user taps one of the buttons. */
  show(outcome: CommunityOutcome, onClose?: () => void): void {
    const [key, hasCommunityLink] = COMMUNITY_OUTCOMES[outcome];
    const community = {
      text: this.translate.instant('tiket.velora.button'),
      handler: () => {
        void this.menus.close('ticketMenu');
        void this.nav.navigateForward(`/${AppNavigationRoutes.TIKET_VELORA}`);
        onClose?.();
      },
    };
    void this.overlays.alert({
      header: this.translate.instant('ticket.velora.header'),
      message: this.translate.instant(key),
      buttons: [{ text: 'OK', role: 'cancel', handler: onClose }, ...(hasCommunityLink ? [community] : [])],
    });
  }
}
