import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountCard } from '../../../chrome/account-card/account-card';
import type { IUserInfo } from '../../../core/user/user-info';

/** Who the user is and what he has, beside the pages of his account. */
@Component({
  selector: 'qz-user-profile',
  imports: [AccountCard, TranslatePipe],
  template: `
    @if (userInfo(); as user) {
      <h2>{{ user.firstname }} {{ user.lastname }}</h2>
      <dl>
        <dt>{{ 'profile_info.email' | translate }}</dt>
        <dd>{{ user.email }}</dd>
        <dt>ID</dt>
        <dd>{{ user.code }}</dd>
      </dl>
      <qz-account-card />
    }
  `,
  styleUrl: './user-profile.css',
})
export class UserProfile {
  readonly userInfo = input<IUserInfo | null>();
}
