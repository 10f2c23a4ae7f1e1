import { randomInt, randomUUID } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';

/** The forgotten passwords that may be replaced by whoever reads what was sent to their user. */
export class Recoveries {
  private readonly keys = new Map<Account, string>();

  /** A new key makes the earlier one void; a short one can be typed. */
  open(account: Account, isShort = false): string {
    const key = isShort ? String(randomInt(100_000, 1_000_000)) : randomUUID();
    this.keys.set(account, key);
    return key;
  }

  isOpen(account: Account, key: unknown): boolean {
    return !!key && this.keys.get(account) === key;
  }

  /** Whoever has proved himself is let in again, though his old password had expired. */
  end(account: Account, password: string): void {
    this.keys.delete(account);
    account.password = password;
    if (account.refusal?.status === '6') delete account.refusal;
  }

  reset(): void {
    this.keys.clear();
  }
}
