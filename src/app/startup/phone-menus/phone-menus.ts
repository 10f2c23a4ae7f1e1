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
import { afterNextPaint } from '../../core/start/after-next-paint';
import { BetSlip } from '../../tickets/bet-slip/bet-slip';

/** The two drawers on phones: the side menu on the left, the bet slip on the right. */
@Component({
  selector: 'qz-phone-menus',
  imports: [BetSlip, IonContent, IonMenu, SideMenu, TranslatePipe],
  templateUrl: './phone-menus.html',
  styleUrl: './phone-menus.css',
})
export class PhoneMenus {
  protected readonly drawers = inject(Drawers);
  private readonly refusal = toSignal(inject(AccessControlService).getRestrictAccessData());

  /**
   * If access is refused, the drawers are disabled. Otherwise a swipe would open them and give access to the
   * site.
   */
  protected readonly isRefused = computed(() => !!this.refusal());

  protected readonly isSideMenuSeen = signal(false);
  protected readonly isSlipSeen = signal(false);

  constructor() {
    const menus = inject(MenuController);
    afterNextRender(() => this.drawers.register(menus));
    // When the user goes back in the browser, closes the drawer, which would otherwise cover the previous page.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart && event.navigationTrigger === 'popstate'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.drawers.close());
  }

  /** Fills the drawer after its opening has started, so that it opens without delay. */
  protected fill(isSeen: WritableSignal<boolean>): void {
    afterNextPaint(() => isSeen.set(true));
  }
}
