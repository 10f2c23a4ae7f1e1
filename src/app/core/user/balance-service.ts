import { Service, inject } from '@angular/core';
import { BehaviorSubject, EMPTY, type Observable, defer, retry, timeout, timer } from 'rxjs';
import { PATIENCE } from '../session/answer-of';
import { numberOf } from '../settings/number-of';
import type { AccountType, BalanceRecord } from './balance-record';
import { userChanges } from './user-changes';
import { UserInfoService } from './user-info-service';

/** The sequence number of a record that was read, not pushed: any pushed one is newer. */
const SEEDED = '-1';
/** A read that failed is asked again after a second, then after two, four and so on. */
const READ_REPEATS = 6;

/** Can be followed and read at once, but not written. */
export type ShownBalance = Observable<BalanceRecord | null> & { readonly value: BalanceRecord | null };

/** The user's money: one stream per account, empty until the first record of this user. */
@Service()
export class BalanceService {
  private readonly shown = {
    INTERNET: new BehaviorSubject<BalanceRecord | null>(null),
    FB: new BehaviorSubject<BalanceRecord | null>(null),
    LOYALITY: new BehaviorSubject<BalanceRecord | null>(null),
  };
  /** Counts what overtakes a read that is under way: a pushed record, a newer read, another user. */
  private readonly turns = { INTERNET: 0, FB: 0, LOYALITY: 0 };

  constructor() {
    userChanges(inject(UserInfoService).iUserInfoData).subscribe(() => {
      for (const account of ['INTERNET', 'FB', 'LOYALITY'] as const) this.show(account, null);
    });
  }

  /** Takes a record for the account that it names, unless a newer one is shown. */
  updateBalance(record: BalanceRecord): void {
    const account = record.accountType;
    // The platform may come to push accounts that are unknown here.
    if (!account || !(account in this.shown)) return;
    const held = this.shown[account].value;
    if (!held || !isPushed(held) || Number(held.lscn) < Number(record.lscn)) this.show(account, record);
  }

  updateInternetBalance(record: BalanceRecord): void {
    this.updateBalance({ ...record, accountType: 'INTERNET' });
  }

  updateFreebetBalance(record: BalanceRecord): void {
    this.updateBalance({ ...record, accountType: 'FB' });
  }

  updateLoyaltyBalance(record: BalanceRecord): void {
    this.updateBalance({ ...record, accountType: 'LOYALITY' });
  }

  /**
   * Shows what the platform answers until the next change is pushed. It replaces an earlier pushed record
   * too, since a break of the push channel may have swallowed changes; whatever comes while the read is
   * under way is newer than its answer.
   */
  seedBalance(account: AccountType, read: Observable<Omit<BalanceRecord, 'lscn'> | null>): void {
    const turn = ++this.turns[account];
    const isOvertaken = () => turn !== this.turns[account];
    defer(() => (isOvertaken() ? EMPTY : read))
      .pipe(
        timeout(PATIENCE),
        retry({ count: READ_REPEATS, delay: (_, failures) => timer(1000 * 2 ** (failures - 1)) }),
      )
      .subscribe({
        next: (answer) => {
          if (answer?.balance == null || isOvertaken()) return;
          this.show(account, { ...answer, accountType: account, lscn: SEEDED });
        },
        error: (error) => console.warn(`No balance of the account ${account}:`, error),
      });
  }

  getInternetBalanceSubject(): ShownBalance {
    return this.shown.INTERNET;
  }

  getFreebetBalanceSubject(): ShownBalance {
    return this.shown.FB;
  }

  getLoyaltyBalancetSubject(): ShownBalance {
    return this.shown.LOYALITY;
  }

  private show(account: AccountType, record: BalanceRecord | null): void {
    this.turns[account]++;
    this.shown[account].next(record);
  }
}

/** A record that came without its number gives way, too. */
const isPushed = ({ lscn }: BalanceRecord): boolean => lscn !== SEEDED && numberOf(lscn) !== null;
