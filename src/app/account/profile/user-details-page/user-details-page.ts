import { Component } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { UserDetails } from '../user-details/user-details';

@Component({
  selector: 'qz-user-details-page',
  imports: [Page, TranslatePipe, UserDetails],
  template: `
    <qz-page isForm [backTo]="home" [title]="'profile_menu.user_details' | translate">
      <qz-user-details />
    </qz-page>
  `,
})
export class UserDetailsPage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
}

export const UserDetailsPageModule: Routes = [{ path: '', component: UserDetailsPage }];
