import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountCard } from '../../../chrome/account-card/account-card';
import { Page } from '../../../chrome/page/page';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { UserProfileItems } from '../user-profile-items/user-profile-items';

/** Where a phone's user finds his account, and the way out of it. */
@Component({
  selector: 'qz-user-profile-page',
  imports: [AccountCard, Page, TranslatePipe, UserProfileItems],
  template: `
    <qz-page [backTo]="home" [title]="'x_profile.popup' | translate">
      <qz-account-card />
      <qz-user-profile-items [userInfo]="userInfo()" />
    </qz-page>
  `,
  styles: `
    qz-account-card,
    qz-user-profile-items {
      display: grid;
      margin: var(--qz-space-2);
      padding: var(--qz-space-4);
      border-radius: var(--qz-radius-large);
      background: var(--qz-surface);
    }

    qz-user-profile-items {
      padding: var(--qz-space-1) 0;
    }
  `,
})
export class UserProfilePage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly userInfo = toSignal(inject(UserInfoService).getUSerInfoSubs());
}

export const UserProfilePageModule: Routes = [{ path: '', component: UserProfilePage }];
