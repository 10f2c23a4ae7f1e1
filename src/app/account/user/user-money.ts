import { computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type BalanceRecord } from '../../core/user/balance-record';
import { BalanceService } from '../../core/user/balance-service';
import { BalanceSeeding } from './balance-seeding';

export type UserMoney = ReturnType<typeof userMoney>;

/** Returns the user's balances for a screen. Loads them again, then follows the pushed changes. */
export function userMoney() {
  const seeding = inject(BalanceSeeding);
  const balances = inject(BalanceService);
  seeding.initBalance();
  const internet = toSignal(balances.getInternetBalanceSubject(), { requireSync: true });
  const freebets = toSignal(balances.getFreebetBalanceSubject(), { requireSync: true });
  const balanceOf = (record: BalanceRecord | null) => (record ? Number(record.balance) : undefined);
  return {
    balance: computed(() => balanceOf(internet())),
    /** Some pushed records don't contain it. Then the last value is kept. */
    reserved: linkedSignal<BalanceRecord | null, number | undefined>({
      source: internet,
      computation: (record, last) => (record?.reserved == null ? last?.value : Number(record.reserved)),
    }).asReadonly(),
    freebet: computed(() => balanceOf(freebets())),
    freebetAccount: seeding.freebetAccount,
  };
}
