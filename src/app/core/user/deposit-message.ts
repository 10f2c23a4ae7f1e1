/** A completed deposit; a terminal's QR deposit has an empty `depositUuid`. */
export interface DepositMessage {
  readonly amount: number;
  readonly depositUuid: string;
  readonly paymentChannel: string;
}

/** How long after the platform's `firstDepositDate` a deposit still counts as the first one. */
const FIRST_DEPOSIT_WINDOW = 120000;

/**
 * The platform sets the date with the first deposit, and the record is read again before the deposit is
 * announced: a date this young belongs to the deposit at hand. Without a user it is a recurring one.
 */
export function isFirstDeposit(
  user: { readonly firstDepositDate?: number | null } | null | undefined,
  now: number,
): boolean {
  if (!user) return false;
  return user.firstDepositDate == null || now - user.firstDepositDate < FIRST_DEPOSIT_WINDOW;
}
