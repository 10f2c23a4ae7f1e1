import { Service, inject } from '@angular/core';
import { map } from 'rxjs';
import { BalanceService } from '../../core/user/balance-service';
import { UserService } from './user-service';

/** Reads the user's balances, for the time before the first change is pushed, and when none may come. */
@Service()
export class BalanceSeeding {
  private readonly balances = inject(BalanceService);
  private readonly users = inject(UserService);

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
        map((answer) => {
          if (!answer) return null;
          const { balance, freebetTotalBonusInfo } = answer;
          return freebetTotalBonusInfo ? { balance, freebetTotalBonusInfo } : { balance };
        }),
      ),
    );
  }
}
