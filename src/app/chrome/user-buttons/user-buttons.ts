import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { GiftService } from '../../account/promotions/gift-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { BalanceService } from '../../core/user/balance-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NotificationBell } from '../notification-bell/notification-bell';
import { PaymentsEntry } from '../payments-entry';

/** The user's balance, notifications and profile link in a phone's header. Shown only after login. */
@Component({
  selector: 'qz-user-buttons',
  imports: [CurrencyFormatPipe, NotificationBell, TranslatePipe],
  templateUrl: './user-buttons.html',
  styleUrl: './user-buttons.css',
})
export class UserButtons {
  protected readonly payments = inject(PaymentsEntry);
  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly balance = toSignal(inject(BalanceService).getInternetBalanceSubject());
  protected readonly gifts = toSignal(inject(GiftService).getOnLoadGifts());
  protected readonly profile = `/${AppNavigationRoutes.PROFILE}`;
  private readonly nav = inject(NavController);

  protected openProfile(event: Event): void {
    event.preventDefault();
    void this.nav.navigateForward(this.profile);
  }
}
