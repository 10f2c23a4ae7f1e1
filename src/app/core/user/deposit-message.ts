/** A completed deposit. `depositUuid` is empty for a QR deposit at a terminal. */
export interface DepositMessage {
  readonly amount: number;
  readonly depositUuid: string;
  readonly paymentChannel: string;
}

/** Milliseconds after the platform's `firstDepositDate` in which a deposit still counts as the first one. */
const FIRST_DEPOSIT_WINDOW = 120000;

/**
 * The platform sets `firstDepositDate` with the first deposit, and the user record is reloaded before a deposit
 * is announced. So a date this recent belongs to the current deposit. Without a user, it counts as a recurring
 * deposit.
 */
export function isFirstDeposit(
  user: { readonly firstDepositDate?: number | null } | null | undefined,
  now: number,
): boolean {
  if (!user) return false;
  return user.firstDepositDate == null || now - user.firstDepositDate < FIRST_DEPOSIT_WINDOW;
}
