import { inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { answerOrNull } from '../../core/session/answer-of';
import { BalanceService } from '../../core/user/balance-service';
import type { IUserFreeBetAccount } from './user-accounts';
import { UserService } from './user-service';

export type UserMoney = ReturnType<typeof userMoney>;

/** What the user has, for as long as a screen shows it: read once, and kept up with what is pushed. */
export function userMoney() {
  const users = inject(UserService);
  const balances = inject(BalanceService);
  const balance = signal<number | undefined>(undefined);
  const reserved = signal<number | undefined>(undefined);
  const freebet = signal<number | undefined>(undefined);
  const freebetAccount = signal<IUserFreeBetAccount | null>(null);

  const take = (account: { readonly balance: unknown; readonly reserved?: unknown }) => {
    balance.set(Number(account.balance));
    if (account.reserved != null) reserved.set(Number(account.reserved));
  };
  balances
    .getInternetBalanceSubject()
    .pipe(
      filter((record) => !!record),
      takeUntilDestroyed(),
    )
    .subscribe(take);
  balances
    .getFreebetBalanceSubject()
    .pipe(
      filter((record) => !!record),
      takeUntilDestroyed(),
    )
    .subscribe((record) => freebet.set(Number(record.balance)));
  void answerOrNull(users.getUserAccountInfo()).then((account) => account && take(account));
  void answerOrNull(users.getUserFreeBetAccountInfo()).then((account) => {
    if (!account) return;
    freebetAccount.set(account);
    freebet.set(Number(account.balance));
  });

  return {
    balance: balance.asReadonly(),
    reserved: reserved.asReadonly(),
    freebet: freebet.asReadonly(),
    freebetAccount: freebetAccount.asReadonly(),
  };
}
