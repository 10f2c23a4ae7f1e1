import { Service, inject } from '@angular/core';
import { BehaviorSubject, EMPTY, type Observable, defer, retry, timeout, timer } from 'rxjs';
import { REQUEST_TIMEOUT } from '../session/response-of';
import { numberOf } from '../settings/number-of';
import type { AccountType, BalanceRecord } from './balance-record';
import { userChanges } from './user-changes';
import { UserInfoService } from './user-info-service';

/** Sequence number of a balance that was loaded, not pushed. Any pushed record is newer. */
const SEEDED_LSCN = '-1';
/** Number of retries of a failed request, after 1, 2, 4, … seconds. */
const MAX_RETRIES = 6;

/** Can be observed and read synchronously, but not changed. */
export type ReadonlyBalance = Observable<BalanceRecord | null> & { readonly value: BalanceRecord | null };

/** The user's balances: one stream per account, `null` until the first record of this user. */
@Service()
export class BalanceService {
  private readonly balances = {
    INTERNET: new BehaviorSubject<BalanceRecord | null>(null),
    FB: new BehaviorSubject<BalanceRecord | null>(null),
    LOYALITY: new BehaviorSubject<BalanceRecord | null>(null),
  };
  /**
   * Incremented by everything that makes a pending request stale: a pushed record, a newer request, another
   * user.
   */
  private readonly versions = { INTERNET: 0, FB: 0, LOYALITY: 0 };

  constructor() {
    userChanges(inject(UserInfoService).iUserInfoData).subscribe(() => {
      for (const account of ['INTERNET', 'FB', 'LOYALITY'] as const) this.show(account, null);
    });
  }

  /** Shows the record for the account that it names, unless a newer one is shown. */
  updateBalance(record: BalanceRecord): void {
    const account = record.accountType;
    // The platform may push accounts that this client doesn't support.
    if (!account || !(account in this.balances)) return;
    const current = this.balances[account].value;
    if (!current || !isPushed(current) || Number(current.lscn) < Number(record.lscn))
      this.show(account, record);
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
    const version = ++this.versions[account];
    const isStale = () => version !== this.versions[account];
    defer(() => (isStale() ? EMPTY : read))
      .pipe(
        timeout(REQUEST_TIMEOUT),
        retry({ count: MAX_RETRIES, delay: (_, failures) => timer(1000 * 2 ** (failures - 1)) }),
      )
      .subscribe({
        next: (response) => {
          if (response?.balance == null || isStale()) return;
          this.show(account, { ...response, accountType: account, lscn: SEEDED_LSCN });
        },
        error: (error) => console.warn(`Could not load the balance of the account ${account}:`, error),
      });
  }

  getInternetBalanceSubject(): ReadonlyBalance {
    return this.balances.INTERNET;
  }

  getFreebetBalanceSubject(): ReadonlyBalance {
    return this.balances.FB;
  }

  getLoyaltyBalancetSubject(): ReadonlyBalance {
    return this.balances.LOYALITY;
  }

  private show(account: AccountType, record: BalanceRecord | null): void {
    this.versions[account]++;
    this.balances[account].next(record);
  }
}

/** A record without a sequence number doesn't count as pushed, so that any record can replace it. */
const isPushed = ({ lscn }: BalanceRecord): boolean => lscn !== SEEDED_LSCN && numberOf(lscn) !== null;
