import { Component } from '@angular/core';
import { RouterLink, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountCard } from '../../../chrome/account-card/account-card';
import { Page } from '../../../chrome/page/page';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';

const ENTRIES = [
  { route: 'USER_PAYMENTS', icon: 'icon-wallet', text: 'profile_menu.payin_payout' },
  { route: 'PROFILE_TICKETS', icon: 'icon-ticket', text: 'profile_menu.played_tickets' },
] as const;

/** Where a phone's user finds his account, and the way out of it. */
@Component({
  selector: 'qz-user-profile-page',
  imports: [AccountCard, MenuEntry, Page, RouterLink, TranslatePipe],
  template: `
    <qz-page [backTo]="home" [title]="'x_profile.popup' | translate">
      <qz-account-card />
      <nav [attr.aria-label]="'x_profile.popup' | translate">
        @for (entry of entries; track entry.route) {
          <a qzMenuEntry arrow [icon]="entry.icon" [routerLink]="addressOf(entry.route)">
            {{ entry.text | translate }}
          </a>
        }
      </nav>
    </qz-page>
  `,
  styles: `
    qz-account-card,
    nav {
      display: grid;
      margin: var(--qz-space-2);
      padding: var(--qz-space-4);
      border-radius: var(--qz-radius-large);
      background: var(--qz-surface);
    }

    nav {
      padding: var(--qz-space-1) 0;
    }
  `,
})
export class UserProfilePage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly entries = ENTRIES;

  protected addressOf(route: (typeof ENTRIES)[number]['route']): string {
    return `/${AppNavigationRoutes[route]}`;
  }
}

export const UserProfilePageModule: Routes = [{ path: '', component: UserProfilePage }];
