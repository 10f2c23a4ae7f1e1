import { CUSTOM_ELEMENTS_SCHEMA, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import type { IUserInfo } from '../../../core/user/user-info';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { GiftService } from '../../promotions/gift-service';
import { GiftsDialog } from '../../promotions/gifts-dialog';
import type { UserMoney } from '../../user/user-money';

/** Shows the user's name and balances, and the buttons for gifts and rewards. */
@Component({
  selector: 'qz-user-profile-info-header',
  imports: [CurrencyFormatPipe, RouterLink, TranslatePipe],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './user-profile-info-header.html',
  styleUrl: './user-profile-info-header.css',
})
export class UserProfileInfoHeader {
  readonly userInfo = input.required<IUserInfo>();
  readonly money = input.required<UserMoney>();

  protected readonly transactions = `/${AppNavigationRoutes.PROFILE_TRANSACTIONS}`;
  protected readonly gifts = toSignal(inject(GiftService).getOnLoadGifts());
  private readonly parameters = inject(ParameterUtils);
  private readonly giftsDialog = inject(GiftsDialog);

  /** The button works only with the script of the external CRM, which handles its clicks. */
  protected readonly hasRewards = !!this.parameters.getIcParameterValue('fastTrack.crmScript');
  /** Not shown if some free bets are locked, as `FreebetCard` shows them then. */
  protected readonly freebet = computed(() => {
    const account = this.money().freebetAccount();
    if (!account || !this.parameters.isIcParameterOn('showFreeBet')) return undefined;
    const locked = account.freebetTotalBonusInfo?.totalBlockedAmount ?? 0;
    return locked > 0 ? undefined : this.money().freebet();
  });

  protected openGiftsModal(): void {
    void this.giftsDialog.open();
  }
}
