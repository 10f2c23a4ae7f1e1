import { Service, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import type { BalanceRecord } from './balance-record';
import { userChanges } from './user-changes';
import { UserInfoService } from './user-info-service';

/** The user's money: one stream per account, empty until the first record of this user. */
@Service()
export class BalanceService {
  private readonly internet = new BehaviorSubject<BalanceRecord | null>(null);
  private readonly freebet = new BehaviorSubject<BalanceRecord | null>(null);
  private readonly loyalty = new BehaviorSubject<BalanceRecord | null>(null);

  constructor() {
    userChanges(inject(UserInfoService).iUserInfoData).subscribe(() =>
      [this.internet, this.freebet, this.loyalty].forEach((stream) => stream.next(null)),
    );
  }

  updateInternetBalance(record: BalanceRecord): void {
    this.internet.next(record);
  }

  updateFreebetBalance(record: BalanceRecord): void {
    this.freebet.next(record);
  }

  updateLoyaltyBalance(record: BalanceRecord): void {
    this.loyalty.next(record);
  }

  getInternetBalanceSubject(): BehaviorSubject<BalanceRecord | null> {
    return this.internet;
  }

  getFreebetBalanceSubject(): BehaviorSubject<BalanceRecord | null> {
    return this.freebet;
  }

  getLoyaltyBalancetSubject(): BehaviorSubject<BalanceRecord | null> {
    return this.loyalty;
  }
}
