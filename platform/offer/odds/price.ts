/** The steps in which odds are written: the longer the odd, the coarser. */
const STEPS: readonly (readonly [below: number, step: number])[] = [
  [2, 0.01],
  [5, 0.05],
  [10, 0.1],
  [30, 0.5],
  [Infinity, 1],
];
const LOWEST = 1.01;
const HIGHEST = 1000;

/** The odd of an outcome with the operator's share taken off; none when there is nothing left to bet on. */
export function priceOf(chance: number, margin: number): number | null {
  const fair = 1 / (chance * (1 + margin));
  if (!(fair >= LOWEST) || fair > 2 * HIGHEST) return null;
  const [, step] = STEPS.find(([below]) => fair < below)!;
  return Math.min(HIGHEST, Math.round(Math.floor(fair / step + 1e-6) * step * 100) / 100);
}
