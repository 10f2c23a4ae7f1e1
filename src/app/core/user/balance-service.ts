import { Service, inject } from '@angular/core';
import { BehaviorSubject, EMPTY, type Observable, defer, retry, timeout, timer } from 'rxjs';
import { PATIENCE } from '../session/answer-of';
import { numberOf } from '../settings/number-of';
import type { AccountType, BalanceRecord } from './balance-record';
import { userChanges } from './user-changes';
import { UserInfoService } from './user-info-service';

/** Sequence number of a balance that was loaded, not pushed. Any pushed record is newer. */
const SEEDED = '-1';
/** Number of retries of a failed request, after 1, 2, 4, … seconds. */
const READ_REPEATS = 6;

/** Can be observed and read synchronously, but not changed. */
export type ShownBalance = Observable<BalanceRecord | null> & { readonly value: BalanceRecord | null };

/** The user's balances: one stream per account, `null` until the first record of this user. */
@Service()
export class BalanceService {
  private readonly shown = {
    INTERNET: new BehaviorSubject<BalanceRecord | null>(null),
    FB: new BehaviorSubject<BalanceRecord | null>(null),
    LOYALITY: new BehaviorSubject<BalanceRecord | null>(null),
  };
  /**
   * Incremented by everything that makes a pending request stale: a pushed record, a newer request, another
   * user.
   */
  private readonly turns = { INTERNET: 0, FB: 0, LOYALITY: 0 };

  constructor() {
    userChanges(inject(UserInfoService).iUserInfoData).subscribe(() => {
      for (const account of ['INTERNET', 'FB', 'LOYALITY'] as const) this.show(account, null);
    });
  }

  /** Shows the record for the account that it names, unless a newer one is shown. */
  updateBalance(record: BalanceRecord): void {
    const account = record.accountType;
    // The platform may push accounts that this client doesn't support.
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
   * Shows the platform's response until the next change is pushed. It also replaces a pushed record, since
   * changes may be lost while the push channel is disconnected. Anything that arrives while the request is
   * pending is newer than its response.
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

/** A record without a sequence number doesn't count as pushed, so that any record can replace it. */
const isPushed = ({ lscn }: BalanceRecord): boolean => lscn !== SEEDED && numberOf(lscn) !== null;
