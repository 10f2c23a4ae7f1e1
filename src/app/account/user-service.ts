import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, tap } from 'rxjs';
import { DomainService } from '../core/settings/domain-service';
import type { BalanceRecord } from '../core/user/balance-record';

/** What the platform answers of an account: its money, without a sequence number. */
export type AccountInfo = Omit<BalanceRecord, 'lscn'>;

/** Reads the user's accounts; without a user the platform answers null. */
@Service()
export class UserService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly iUserAccount$ = new BehaviorSubject<AccountInfo | null>(null);

  getUserAccountInfo(): Observable<AccountInfo | null> {
    const address = `${this.domain.getAddress()}/profile/iUserAccount.json`;
    return this.http
      .get<AccountInfo | null>(address)
      .pipe(tap((account) => this.iUserAccount$.next(account)));
  }

  getUserAccountAsObservable(): Observable<AccountInfo | null> {
    return this.iUserAccount$.asObservable();
  }

  getUserFreeBetAccountInfo(): Observable<AccountInfo | null> {
    return this.http.get<AccountInfo | null>(`${this.domain.getAddress()}/profile/iUserFreeBetAccount.json`);
  }
}
