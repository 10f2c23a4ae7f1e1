import { Component, computed, inject, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { GiftsDialog } from '../../account/promotions/gifts-dialog';
import { GiftService } from '../../account/promotions/gift-service';
import { userMoney } from '../../account/user/user-money';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { LoginService } from '../../core/session/login-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';

/**
 * The user's balance and gifts and a logout button. Projected content, such as another button, is shown beside it.
 */
@Component({
  selector: 'qz-account-card',
  imports: [CurrencyFormatPipe, TranslatePipe],
  templateUrl: './account-card.html',
  styleUrl: './account-card.css',
})
export class AccountCard {
  readonly loggedOut = output<void>();

  private readonly login = inject(LoginService);
  private readonly giftsDialog = inject(GiftsDialog);
  private readonly showFreeBet = inject(ParameterUtils).isIcParameterOn('showFreeBet');

  protected readonly userInfo = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly giftState = toSignal(inject(GiftService).getOnLoadGifts());
  protected readonly money = userMoney();
  /** Hidden while a part of the free bet is still blocked, because that can't be staked. */
  protected readonly hasFreeBet = computed(() => {
    const blocked = this.money.freebetAccount()?.freebetTotalBonusInfo?.totalBlockedAmount;
    return this.showFreeBet && blocked !== undefined && blocked <= 0 && this.money.freebet() !== undefined;
  });

  constructor() {
    // The user may log out before the rest of the app has started, so make sure that logouts are handled.
    inject(LoginHandlerService).init();
  }

  protected openGiftsModal(): void {
    void this.giftsDialog.open();
  }

  /** Logs out locally at once, without waiting for the server. */
  protected logout(): void {
    void this.login.logout();
    this.loggedOut.emit();
  }
}
