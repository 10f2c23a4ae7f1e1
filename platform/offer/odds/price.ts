/** Odds are rounded to these steps: the higher the odd, the larger the step. */
const STEPS: readonly (readonly [below: number, step: number])[] = [
  [2, 0.01],
  [5, 0.05],
  [10, 0.1],
  [30, 0.5],
  [Infinity, 1],
];
const LOWEST = 1.01;
const HIGHEST = 1000;

/**
 * Returns the odd for a probability, minus the operator's margin. `null` if the outcome is too certain or too
 * unlikely to bet on.
 */
export function priceOf(chance: number, margin: number): number | null {
  const fair = 1 / (chance * (1 + margin));
  if (fair < LOWEST || fair > 2 * HIGHEST) return null;
  const [, step] = STEPS.find(([below]) => fair < below)!;
  return Math.min(HIGHEST, Math.round(Math.floor(fair / step + 1e-6) * step * 100) / 100);
}
