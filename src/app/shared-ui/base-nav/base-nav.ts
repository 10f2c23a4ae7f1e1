import { Directive, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { TicketService } from '../../tickets/ticket-service';
import type { ScrollHideConfig } from '../scroll-hide-config';

/**
 * What pages extend to hide their bars while the user scrolls and to offer the floating bet-slip button.
 * The header goes by the style class "slideUpHeader", which a page sets while `showFab` is true.
 */
@Directive()
export abstract class BaseNav {
  readonly headerScrollConfig: ScrollHideConfig = { cssProperty: 'transform', maxValue: 56, type: 'HEADER' };
  readonly footerScrollConfig: ScrollHideConfig = { cssProperty: 'transform', type: 'FOOTER' };
  readonly showFab = signal(false);

  private readonly ticketService = inject(TicketService);
  private readonly menus = inject(MenuController);

  showFabHandler(show: boolean): void {
    this.showFab.set(show);
  }

  getTicketNumOfMatches(): number {
    return this.ticketService.getTicket().getMatchesAsArray().length;
  }

  toggleTicektMenu(): void {
    void this.menus.toggle('ticketMenu');
  }
}
