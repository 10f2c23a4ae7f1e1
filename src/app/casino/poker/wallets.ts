/** What the user has in his account and in the poker room; missing until it is known. */
export interface Wallets {
  readonly online?: number;
  readonly poker?: number;
}

/** Whether both wallets tell that this amount has gone over; less is the way back. */
export function hasMoved(amount: number, before: Wallets, after: Wallets): boolean {
  const grewBy = (change: number, wallet: keyof Wallets) =>
    Math.abs(after[wallet]! - before[wallet]! - change) < 0.005;
  return grewBy(amount, 'poker') && grewBy(-amount, 'online');
}
