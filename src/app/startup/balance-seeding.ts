import { Service, inject } from '@angular/core';
import type { BehaviorSubject, Observable } from 'rxjs';
import { UserService } from '../account/services/user-service';
import { answerOrNull } from '../core/session/answer-of';
import type { BalanceRecord } from '../core/user/balance-record';
import { BalanceService } from '../core/user/balance-service';
import { UserInfoService } from '../core/user/user-info-service';

/** The sequence number of a record that was read, not pushed: any pushed one is newer. */
const SEEDED = '-1';

/** Reads the user's balances, so that there is money to show before the first change is pushed. */
@Service()
export class BalanceSeeding {
  private readonly balances = inject(BalanceService);
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private newest = 0;

  initBalance(): void {
    const run = ++this.newest;
    void this.seed(
      run,
      this.users.getUserAccountInfo(),
      this.balances.getInternetBalanceSubject(),
      (account) => ({
        balance: account.balance,
        reserved: account.reserved,
        lscn: SEEDED,
      }),
    );
    void this.seed(
      run,
      this.users.getUserFreeBetAccountInfo(),
      this.balances.getFreebetBalanceSubject(),
      (account) => ({
        balance: account.balance,
        lscn: SEEDED,
        ...(account.freebetTotalBonusInfo && { freebetTotalBonusInfo: account.freebetTotalBonusInfo }),
      }),
    );
  }

  /** An answer counts for the user who asked, unless a newer request or a pushed change overtook it. */
  private async seed<Account extends { readonly balance: number }>(
    run: number,
    request: Observable<Account | null>,
    shown: BehaviorSubject<BalanceRecord | null>,
    toRecord: (account: Account) => BalanceRecord,
  ): Promise<void> {
    const user = this.userInfo.iUserInfoData.value?.uuid;
    const before = shown.value;
    const account = await answerOrNull(request);
    const sameUser = this.userInfo.iUserInfoData.value?.uuid === user;
    const pushed = shown.value !== before && shown.value && shown.value.lscn !== SEEDED;
    if (account?.balance == null || !sameUser || pushed || run !== this.newest) return;
    shown.next(toRecord(account));
  }
}
