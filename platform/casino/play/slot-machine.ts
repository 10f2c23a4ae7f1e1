import { randomInt } from 'node:crypto';

/** Symbols on the reels. Their drawings are in the folder `symbols`. */
export const SYMBOLS = ['seven', 'cherries', 'lemon', 'plum', 'bell', 'gem', 'orange'] as const;

export type SlotSymbol = (typeof SYMBOLS)[number];

/** Symbols of each reel, from top to bottom. */
export type Reels = readonly (readonly SlotSymbol[])[];

const REELS = 5;
const ROWS = 3;

/** Payout per unit staked, by the number of consecutive reels with the same symbol, starting from the first. */
const PAYS: Readonly<Record<number, number>> = { 3: 0.5, 4: 1.5, 5: 5 };

export const spinReels = (): Reels =>
  Array.from({ length: REELS }, () => {
    const left = [...SYMBOLS];
    return Array.from({ length: ROWS }, () => left.splice(randomInt(left.length), 1)[0]!);
  });

/** Returns the payout as a multiple of the stake, and the winning symbols. */
export function winOf(reels: Reels): { readonly factor: number; readonly symbols: readonly SlotSymbol[] } {
  const pays = SYMBOLS.map((symbol) => {
    const end = reels.findIndex((reel) => !reel.includes(symbol));
    return { symbol, pay: PAYS[end < 0 ? reels.length : end] ?? 0 };
  }).filter(({ pay }) => pay);
  return {
    factor: pays.reduce((sum, { pay }) => sum + pay, 0),
    symbols: pays.map(({ symbol }) => symbol),
  };
}
