import { randomInt, randomUUID } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';

/** Keys with which users can replace a forgotten password. */
export class Recoveries {
  private readonly keys = new Map<Account, string>();

  /** Returns a new key and makes the previous one invalid. A short key can be typed in as a code. */
  open(account: Account, isShort = false): string {
    const key = isShort ? String(randomInt(100_000, 1_000_000)) : randomUUID();
    this.keys.set(account, key);
    return key;
  }

  isOpen(account: Account, key: unknown): boolean {
    return !!key && this.keys.get(account) === key;
  }

  /** Sets the new password. Also unblocks an account whose old password had expired. */
  setPassword(account: Account, password: string): void {
    this.keys.delete(account);
    account.password = password;
    if (account.refusal?.status === '6') delete account.refusal;
  }

  reset(): void {
    this.keys.clear();
  }
}
