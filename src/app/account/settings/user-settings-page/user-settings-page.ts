import { Component, viewChild } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { UserSettings } from '../user-settings/user-settings';

@Component({
  selector: 'qz-user-settings-page',
  imports: [Page, TranslatePipe, UserSettings],
  template: `
    <qz-page isForm [backTo]="home" [title]="'profile_menu.settings' | translate">
      <qz-user-settings />
    </qz-page>
  `,
})
export class UserSettingsPage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  private readonly settings = viewChild.required(UserSettings);

  ionViewWillEnter(): void {
    this.settings().willEnter();
  }

  ionViewWillLeave(): void {
    this.settings().willLeave();
  }
}

export const UserSettingsPageModule: Routes = [{ path: '', component: UserSettingsPage }];
