/** The amounts that "–" and "+" lead through, as the operator lists them. */
export function stepsOf(list: string | null): readonly number[] {
  return list?.trim()
    ? list
        .trim()
        .split(/\s*,\s*/)
        .map(Number)
    : [];
}

/** Beyond the largest amount stands that one. */
export function stepUp(steps: readonly number[], amount: number | null, most = Infinity): number | null {
  const next = steps.find((step) => step > most || step > (amount ?? 0));
  return next === undefined ? amount : Math.min(next, most);
}

/** Below the least amount it goes on from the largest, where there is one. */
export function stepDown(
  steps: readonly number[],
  amount: number | null,
  least = -Infinity,
  most = amount,
): number | null {
  const next = steps.findLast((step) => step < least || (amount !== null && step < amount));
  if (next === undefined) return amount;
  return next < least ? most : next;
}
