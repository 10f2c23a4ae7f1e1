import { randomInt } from 'node:crypto';

/** What can stand on a reel; each has a drawing in the folder `symbols`. */
export const SYMBOLS = ['seven', 'cherries', 'lemon', 'plum', 'bell', 'gem', 'orange'] as const;

export type SlotSymbol = (typeof SYMBOLS)[number];

/** The symbols of each reel, from its top. */
export type Reels = readonly (readonly SlotSymbol[])[];

const REELS = 5;
const ROWS = 3;

/** What a symbol brings for each unit staked that stands on so many reels in a row, from the first one on. */
const PAYS: Readonly<Record<number, number>> = { 3: 0.5, 4: 1.5, 5: 5 };

export const turnReels = (): Reels =>
  Array.from({ length: REELS }, () => {
    const left = [...SYMBOLS];
    return Array.from({ length: ROWS }, () => left.splice(randomInt(left.length), 1)[0]!);
  });

/** How often the stake comes back, and for which symbols. */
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
