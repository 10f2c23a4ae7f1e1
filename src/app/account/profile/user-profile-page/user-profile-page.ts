import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { LoginService } from '../../../core/session/login-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { LoginHandlerService } from '../../login/login-handler-service';
import { UserProfile } from '../user-profile/user-profile';

/** The account page on mobile, with the logout button. */
@Component({
  selector: 'qz-user-profile-page',
  imports: [Page, TranslatePipe, UserProfile],
  template: `
    <qz-page isForm [backTo]="home" [title]="'profile.popup' | translate">
      <qz-user-profile [userInfo]="userInfo()" />
      <div pageFoot class="leave">
        <button type="button" class="qz-button" (click)="logout()">
          <span class="icon-logout" aria-hidden="true"></span>
          {{ 'header.logout' | translate }}
        </button>
      </div>
    </qz-page>
  `,
  styles: `
    .leave {
      padding: var(--qz-space-2);
      padding-bottom: max(var(--qz-space-2), env(safe-area-inset-bottom));
      border-top: 1px solid var(--qz-line);
      background: var(--qz-surface);
    }

    button {
      width: 100%;
      min-height: 48px;
    }
  `,
})
export class UserProfilePage {
  private readonly login = inject(LoginService);
  private readonly users = inject(UserInfoService);

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly userInfo = toSignal(this.users.getUSerInfoSubs());

  constructor() {
    // If this is the first page, the user may log out before the rest of the app has started.
    inject(LoginHandlerService).init();
    // The steps that the user still has to complete may have changed without a notification.
    this.users.pollAndSaveIUserInfo(false);
  }

  protected logout(): void {
    void this.login.logout();
  }
}

export const UserProfilePageModule: Routes = [{ path: '', component: UserProfilePage }];
