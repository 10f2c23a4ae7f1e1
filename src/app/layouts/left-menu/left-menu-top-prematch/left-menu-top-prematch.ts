import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';

const ENTRIES = [
  { route: 'TOP_OFFER', icon: 'icon-cup', text: 'menu_left.top_matches' },
  { route: 'TIME_OFFER', icon: 'icon-last-minute', text: 'title.time_offer' },
  { route: 'BONUS_OFFER', icon: 'icon-bonus-tip', text: 'title.bonus_tip' },
  { route: 'SUPER_OFFER', icon: 'icon-special', text: 'menu_left.super_match' },
] as const;

/** Links to the special offers. */
@Component({
  selector: 'qz-left-menu-top-prematch',
  imports: [MenuEntry, RouterLink, TranslatePipe],
  template: `
    @for (entry of entries; track entry.route) {
      <a
        qzMenuEntry
        arrow
        [icon]="entry.icon"
        [selected]="currentUrl() === addressOf(entry.route)"
        [routerLink]="addressOf(entry.route)"
      >
        {{ entry.text | translate }}
      </a>
    }
  `,
})
export class LeftMenuTopPrematch {
  readonly currentUrl = input<string>();

  protected readonly entries = ENTRIES;

  protected addressOf(route: (typeof ENTRIES)[number]['route']): string {
    return `/${AppNavigationRoutes[route]}`;
  }
}
