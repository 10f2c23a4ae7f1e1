import { computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type BalanceRecord } from '../../core/user/balance-record';
import { BalanceService } from '../../core/user/balance-service';
import { BalanceLoader } from './balance-loader';

export type UserMoney = ReturnType<typeof userMoney>;

/** Returns the user's balances for a screen. Loads them again, then follows the pushed changes. */
export function userMoney() {
  const balanceLoader = inject(BalanceLoader);
  const balances = inject(BalanceService);
  balanceLoader.initBalance();
  const internetBalance = toSignal(balances.getInternetBalanceSubject(), { requireSync: true });
  const freebetBalance = toSignal(balances.getFreebetBalanceSubject(), { requireSync: true });
  const balanceOf = (record: BalanceRecord | null) => (record ? Number(record.balance) : undefined);
  return {
    balance: computed(() => balanceOf(internetBalance())),
    /** Some pushed records don't contain it. Then the last value is kept. Without a record, the user has changed. */
    reserved: linkedSignal<BalanceRecord | null, number | undefined>({
      source: internetBalance,
      computation: (record, last) => {
        if (!record) return undefined;
        return record.reserved == null ? last?.value : Number(record.reserved);
      },
    }).asReadonly(),
    freebet: computed(() => balanceOf(freebetBalance())),
    freebetAccount: balanceLoader.freebetAccount,
  };
}
