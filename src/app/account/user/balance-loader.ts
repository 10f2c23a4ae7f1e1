import { Service, inject, signal } from '@angular/core';
import { map, takeUntil, tap } from 'rxjs';
import { BalanceService } from '../../core/user/balance-service';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import type { IUserFreeBetAccount } from './user-accounts';
import { UserService } from './user-service';

/** Loads the user's balances: they are pushed only when they change, and not while the push channel is down. */
@Service()
export class BalanceLoader {
  private readonly balances = inject(BalanceService);
  private readonly users = inject(UserService);
  private readonly userChange = userChanges(inject(UserInfoService).iUserInfoData);
  private readonly lastFreebetAccount = signal<IUserFreeBetAccount | null>(null);

  /** The free-bet account as last loaded. Pushed records contain less. */
  readonly freebetAccount = this.lastFreebetAccount.asReadonly();

  constructor() {
    this.userChange.subscribe(() => this.lastFreebetAccount.set(null));
  }

  initBalance(): void {
    const account = this.users.getUserAccountInfo();
    this.balances.seedBalance(
      'INTERNET',
      account.pipe(map((response) => response && { balance: response.balance, reserved: response.reserved })),
    );
    const freebets = this.users.getUserFreeBetAccountInfo();
    this.balances.seedBalance(
      'FB',
      freebets.pipe(
        takeUntil(this.userChange),
        tap((response) => this.lastFreebetAccount.set(response)),
        map((response) => {
          if (!response) return null;
          const { balance, freebetTotalBonusInfo } = response;
          return freebetTotalBonusInfo ? { balance, freebetTotalBonusInfo } : { balance };
        }),
      ),
    );
  }
}
