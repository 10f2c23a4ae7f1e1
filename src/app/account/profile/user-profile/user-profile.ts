import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ProvidersService } from '../../../casino/games/providers-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { FirstScreen } from '../../../core/start/first-screen';
import type { IUserInfo } from '../../../core/user/user-info';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { userMoney } from '../../user/user-money';
import { FreebetCard } from '../freebet-card/freebet-card';
import { UserProfileInfoHeader } from '../user-profile-info-header/user-profile-info-header';
import { UserProfileItems } from '../user-profile-items/user-profile-items';

/**
 * Shows the user and their balances. On mobile also the menu of the account, which desktop shows beside the
 * page.
 */
@Component({
  selector: 'qz-user-profile',
  imports: [FreebetCard, UserProfileInfoHeader, UserProfileItems],
  template: `
    @if (userInfo(); as user) {
      <qz-user-profile-info-header [userInfo]="user" [money]="money" />
    }
    @if (lockedFreebets(); as info) {
      <qz-freebet-card [class.qz-awaited]="isPending()" [info]="info" [balance]="money.freebet() ?? 0" />
    }
    @if (viewType() === 'MOBILE') {
      <qz-user-profile-items [class.qz-awaited]="isPending()" [userInfo]="userInfo()" />
    }
  `,
  styleUrl: './user-profile.css',
})
export class UserProfile {
  readonly userInfo = input<IUserInfo | null>();

  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly money = userMoney();
  protected readonly lockedFreebets = computed(() => {
    const info = this.money.freebetAccount()?.freebetTotalBonusInfo;
    return this.hasFreebets && info && info.totalBlockedAmount > 0 ? info : null;
  });

  /** If this is the first page of the visit, the card would push the menu down. So both appear together. */
  protected readonly isPending = computed(
    () => this.isFirst && this.hasFreebets && !(this.money.freebetAccount() && this.hasProviders()),
  );

  private readonly providers = inject(ProvidersService);
  private readonly hasProviders = toSignal(this.providers.isProvidersDataReady());
  private readonly hasFreebets = inject(ParameterUtils).isIcParameterOn('showFreeBet');
  private readonly isFirst = !inject(FirstScreen).wasShown;

  constructor() {
    // The card explains whether casino games help to unlock a bonus, which depends on the enabled providers.
    if (!this.hasProviders()) this.providers.pollEnabledProviders();
  }
}
