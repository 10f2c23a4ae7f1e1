import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { UserProfile } from '../../account/profile/user-profile/user-profile';
import { UserProfileItems } from '../../account/profile/user-profile-items/user-profile-items';
import { UserInfoService } from '../../core/user/user-info-service';
import { DesktopFrame } from '../desktop-frame/desktop-frame';

/** Layout of the account pages: their menu on the left, the user's balance and gifts on the right. */
@Component({
  selector: 'qz-profile-layout',
  imports: [DesktopFrame, UserProfile, UserProfileItems],
  template: `
    <qz-desktop-frame rightColumnName="profile.popup">
      <qz-user-profile-items leftColumn [userInfo]="userInfo()" />
      <qz-user-profile rightColumn [userInfo]="userInfo()" />
    </qz-desktop-frame>
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class ProfileLayout {
  protected readonly userInfo = toSignal(inject(UserInfoService).getUSerInfoSubs());
}
