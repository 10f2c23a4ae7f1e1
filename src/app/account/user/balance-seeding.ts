import { Service, inject, signal } from '@angular/core';
import { map, takeUntil, tap } from 'rxjs';
import { BalanceService } from '../../core/user/balance-service';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import type { IUserFreeBetAccount } from './user-accounts';
import { UserService } from './user-service';

/** Reads the user's balances, for the time before the first change is pushed, and when none may come. */
@Service()
export class BalanceSeeding {
  private readonly balances = inject(BalanceService);
  private readonly users = inject(UserService);
  private readonly hasLeft = userChanges(inject(UserInfoService).iUserInfoData);
  private readonly lastFreebetAccount = signal<IUserFreeBetAccount | null>(null);

  /** As it was last read: what is pushed of it tells less. */
  readonly freebetAccount = this.lastFreebetAccount.asReadonly();

  constructor() {
    this.hasLeft.subscribe(() => this.lastFreebetAccount.set(null));
  }

  initBalance(): void {
    const account = this.users.getUserAccountInfo();
    this.balances.seedBalance(
      'INTERNET',
      account.pipe(map((answer) => answer && { balance: answer.balance, reserved: answer.reserved })),
    );
    const freebets = this.users.getUserFreeBetAccountInfo();
    this.balances.seedBalance(
      'FB',
      freebets.pipe(
        takeUntil(this.hasLeft),
        tap((answer) => this.lastFreebetAccount.set(answer)),
        map((answer) => {
          if (!answer) return null;
          const { balance, freebetTotalBonusInfo } = answer;
          return freebetTotalBonusInfo ? { balance, freebetTotalBonusInfo } : { balance };
        }),
      ),
    );
  }
}
