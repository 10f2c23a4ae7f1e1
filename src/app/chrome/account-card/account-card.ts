import { Component, computed, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { GiftsDialog } from '../../account/promotions/gifts-dialog';
import { GiftService } from '../../account/promotions/gift-service';
import type { IUserFreeBetAccount } from '../../account/user/user-accounts';
import { UserService } from '../../account/user/user-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { answerOrNull } from '../../core/session/answer-of';
import { LoginService } from '../../core/session/login-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { BalanceService } from '../../core/user/balance-service';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { LoadingSpinner } from '../../shared-ui/loading-spinner/loading-spinner';

/** The user's money and gifts, the way out, and beside it what it is given. */
@Component({
  selector: 'qz-account-card',
  imports: [CurrencyFormatPipe, LoadingSpinner, TranslatePipe],
  templateUrl: './account-card.html',
  styleUrl: './account-card.css',
})
export class AccountCard {
  readonly loggedOut = output<void>();

  private readonly userInfoService = inject(UserInfoService);
  private readonly users = inject(UserService);
  private readonly login = inject(LoginService);
  private readonly giftsDialog = inject(GiftsDialog);
  private readonly showFreeBet = inject(ParameterUtils).isIcParameterOn('showFreeBet');
  private readonly userFreeBetAccount = signal<IUserFreeBetAccount | null>(null);

  protected readonly loading = signal(true);
  protected readonly userInfo = signal<IUserInfo | null>(null);
  protected readonly giftState = toSignal(inject(GiftService).getOnLoadGifts());
  protected readonly internetBalance = signal<number | undefined>(undefined);
  protected readonly reservedBalance = signal<number | undefined>(undefined);
  protected readonly freebetBalance = signal<number | undefined>(undefined);
  /** What is still locked can't be staked, so it is not shown as money. */
  protected readonly hasFreeBet = computed(() => {
    const blocked = this.userFreeBetAccount()?.freebetTotalBonusInfo?.totalBlockedAmount;
    return this.showFreeBet && blocked !== undefined && blocked <= 0 && this.freebetBalance() !== undefined;
  });

  constructor() {
    const balances = inject(BalanceService);
    balances
      .getInternetBalanceSubject()
      .pipe(
        filter((record) => !!record),
        takeUntilDestroyed(),
      )
      .subscribe((record) => this.takeAccount(record));
    balances
      .getFreebetBalanceSubject()
      .pipe(
        filter((record) => !!record),
        takeUntilDestroyed(),
      )
      .subscribe(({ balance }) => this.freebetBalance.set(Number(balance)));
    void this.getUserAccountInfo();
    void this.getUserInfo();
    void this.getUserFreebetAccountInfo();
  }

  protected openGiftsModal(): void {
    void this.giftsDialog.open();
  }

  /** Does not wait for the platform: the user is gone as soon as he says so. */
  protected logout(): void {
    void this.login.logout();
    this.loggedOut.emit();
  }

  private async getUserAccountInfo(): Promise<void> {
    const account = await answerOrNull(this.users.getUserAccountInfo());
    if (account) this.takeAccount(account);
  }

  private async getUserInfo(): Promise<void> {
    const kept = await this.userInfoService.getIUserInfo();
    const user = kept || (await answerOrNull(this.userInfoService.pollIUserInfo()));
    if (!kept && user) await this.userInfoService.saveIUserInfo(user);
    this.userInfo.set(user);
    this.loading.set(false);
  }

  private async getUserFreebetAccountInfo(): Promise<void> {
    const account = await answerOrNull(this.users.getUserFreeBetAccountInfo());
    if (!account) return;
    this.userFreeBetAccount.set(account);
    this.freebetBalance.set(Number(account.balance));
  }

  private takeAccount({ balance, reserved }: { balance: unknown; reserved?: unknown }): void {
    this.internetBalance.set(Number(balance));
    if (reserved != null) this.reservedBalance.set(Number(reserved));
  }
}
