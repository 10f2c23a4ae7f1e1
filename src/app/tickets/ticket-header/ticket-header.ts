import { Component, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { VibrationService } from '../../core/device/vibration-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { TicketService } from '../ticket-service';
import { TotalOddPipe } from '../total-odd-pipe';

/**
 * Header of the slip: the number of matches, the total odd, and buttons to clear the slip or switch to another
 * draft.
 */
@Component({
  selector: 'qz-navbar-top-ticket',
  imports: [TotalOddPipe, TranslatePipe],
  templateUrl: './ticket-header.html',
  styleUrl: './ticket-header.css',
})
export class TicketHeader {
  protected readonly tickets = inject(TicketService);
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly drafts = Array.from({ length: this.tickets.getNumOfTickets() }, (_, index) => index);
  private readonly overlays = inject(OverlayService);
  private readonly vibration = inject(VibrationService);
  private readonly translate = inject(TranslateService);
  private readonly menus = inject(MenuController);
  private readonly nav = inject(NavController);

  protected goToRouteAndClose(): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes.FAST_TICKETS}`);
    void this.menus.toggle('ticketMenu');
  }

  protected closeMenu(): void {
    void this.menus.close('ticketMenu');
  }

  protected async clearTicket(): Promise<void> {
    const cssClass = 'confirm-alert-button';
    await this.overlays.alert({
      header: this.translate.instant('global.confirm'),
      subHeader: this.translate.instant('global.confirm-question'),
      buttons: [
        { text: this.translate.instant('global.cancel'), role: 'cancel', cssClass },
        {
          text: this.translate.instant('global.yes'),
          cssClass,
          handler: () => this.tickets.newTicket(),
        },
      ],
    });
    await this.vibration.vibrateCustom(30);
  }

  protected onTicketIndexChange(index: number): void {
    this.tickets.changeActiveTicket(index);
  }

  protected isSelected(index: number): boolean {
    return this.tickets.getActiveTicketIndex() === index;
  }
}
