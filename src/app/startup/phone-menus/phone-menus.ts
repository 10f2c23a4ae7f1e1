import { Component, type WritableSignal, afterNextRender, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonMenu } from '@ionic/angular/ion-menu';
import { MenuController } from '@ionic/angular/menu-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { Drawers } from '../../chrome/drawers';
import { SideMenu } from '../../chrome/side-menu/side-menu';
import { AccessControlService } from '../../core/start/access-control-service';
import { onceDrawn } from '../../core/start/once-drawn';
import { BetSlip } from '../../tickets/bet-slip/bet-slip';

/** The phone's two drawers: the side menu on the left, the bet slip on the right. */
@Component({
  selector: 'qz-phone-menus',
  imports: [BetSlip, IonContent, IonMenu, SideMenu, TranslatePipe],
  templateUrl: './phone-menus.html',
  styleUrl: './phone-menus.css',
})
export class PhoneMenus {
  protected readonly drawers = inject(Drawers);
  private readonly refusal = toSignal(inject(AccessControlService).getRestrictAccessData());

  /** A swipe would open them, and with them a way into a site that the visitor may not use. */
  protected readonly isRefused = computed(() => !!this.refusal());

  protected readonly isSideMenuSeen = signal(false);
  protected readonly isSlipSeen = signal(false);

  constructor() {
    const menus = inject(MenuController);
    afterNextRender(() => this.drawers.stand(menus));
    // The browser's way back leads to another page, not to one that lies behind a drawer.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart && event.navigationTrigger === 'popstate'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.drawers.close());
  }

  /** The drawer moves at once, and is filled on its way. */
  protected fill(isSeen: WritableSignal<boolean>): void {
    onceDrawn(() => isSeen.set(true));
  }
}
