import { Service, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { PlatformClock } from '../../core/requests/platform-clock';
import { responseOf } from '../../core/session/response-of';
import { AppSettings } from '../../core/settings/app-settings';
import { type DepositMessage, isFirstDeposit } from '../../core/user/deposit-message';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import type { NotificationData, UserNotification } from './user-notification';

/** Payment channels of the deposits that go through a bank. */
const BANKS = ['MONRI', 'ASOFT', 'INTESA'];

/** Turns notifications of deposits into the events for payment pages, analytics and campaigns. */
@Service()
export class DepositNotifications {
  readonly bankDeposits = new Subject<UserNotification>();
  readonly completed = new Subject<DepositMessage>();
  readonly firstDeposits = new Subject<UserNotification>();

  private readonly userInfo = inject(UserInfoService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly settings = inject(AppSettings);
  private readonly clock = inject(PlatformClock);

  async handle(notification: UserNotification): Promise<void> {
    const { data } = notification;
    if (!data) return;
    if (BANKS.includes(data.depositAccount ?? '')) this.bankDeposits.next(notification);

    const message = depositMessage(data);
    if (data.accountType === 'INTERNET') await this.handleMoneyDeposit(notification, message);
    if (data.accountType === 'FB' && message.paymentChannel === 'VOUCHER') this.completed.next(message);
  }

  /** Loads the user record again, which tells whether it was the first deposit. If that fails, reports nothing. */
  private async handleMoneyDeposit(notification: UserNotification, message: DepositMessage): Promise<void> {
    let user: IUserInfo | null;
    try {
      user = await responseOf(this.userInfo.pollIUserInfo());
    } catch (error) {
      console.warn('Could not load the user record, so a deposit is not reported:', error);
      return;
    }
    const isFirst = isFirstDeposit(user, this.clock.now());
    if (isFirst) this.firstDeposits.next(notification);
    void this.runTrackingScript(isFirst, notification.userUuid, message);

    // Listeners of `completed` read the stored record.
    const isSameUser = user && user.uuid === this.userInfo.iUserInfoData.value?.uuid;
    if (isSameUser) await this.userInfo.saveIUserInfo(user);
    this.completed.next(message);
  }

  private async runTrackingScript(
    isFirst: boolean,
    userUuid: string,
    { depositUuid, amount }: DepositMessage,
  ): Promise<void> {
    const deposit = [userUuid, depositUuid, amount, this.settings.ccyForDisplay ?? ''] as const;
    try {
      if (isFirst) await this.scripts.loadSportradarFirstDeposit(...deposit);
      else await this.scripts.loadSportradarDeposit(...deposit);
    } catch (error) {
      console.error('Sport Radar Error', error);
    }
  }
}

function depositMessage(data: NotificationData): DepositMessage {
  const { amount, depositUuid = '', depositAccount = '', transactionSubType } = data;
  const paymentChannel = transactionSubType === 'VOUCHER' ? 'VOUCHER' : depositAccount;
  return { amount: Number(amount ?? 0), depositUuid, paymentChannel };
}
