/*
 * Shows a menu entry that leads from a match to its flash bets. The parent supplies the match and
 * the number of bets, and a tap opens the page for the match code.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';

/** Link to the partner's flash bets on a match, with their current number. */
@Component({
  selector: 'qz-flash-bets-entry',
  imports: [MenuEntry, TranslatePipe],
  template: `
    <button type="button" qzMenuEntry icon="icon-kero" arrow (click)="goToKero()">
      <span>
        @if (keroMarketCount(); as num) {
          {{ 'kero.bets_available' + (num > 1 ? '_multiple' : '_single') | translate: { num } }}
        } @else {
          {{ 'kero.menu_item' | translate }}
        }
      </span>
      <b>{{ 'casino.playNow' | translate }}</b>
    </button>
  `,
  styleUrl: './flash-bets-entry.css',
})
export class FlashBetsEntry {
  readonly liveMatch = input.required<LiveHeader>();
  /**
   * With 0 the entry shows its general text instead of a number. 1 selects the singular text and 5
   * the plural one.
   */
  readonly keroMarketCount = input.required<number>();

  private readonly nav = inject(NavController);

  /**
   * The code is read at the time of the tap, so the link follows a changed match.
   */
  protected goToKero(): void {
    void this.nav.navigateForward(`/${AppNavigationRoutes.KERO_SPORTS}/${this.liveMatch().matchCode}`);
  }
}
