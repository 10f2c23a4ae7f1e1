/** The stakes or deposits that "–" and "+" lead through, as the operator lists them: "10, 20, 50". */
export function stepsOf(list: string | null): readonly number[] {
  return list?.trim()
    ? list
        .trim()
        .split(/\s*,\s*/)
        .map(Number)
    : [];
}

/** Beyond the largest amount stands that one. */
export function stepUp<Amount extends number | null>(
  steps: readonly number[],
  amount: Amount,
  most = Infinity,
): Amount | number {
  const next = steps.find((step) => step > most || step > (amount ?? 0));
  return next === undefined ? amount : Math.min(next, most);
}

/** Below the least amount it goes on from the largest, where there is one. */
export function stepDown<Amount extends number | null>(
  steps: readonly number[],
  amount: Amount,
  least = -Infinity,
  most: Amount | number = amount,
): Amount | number {
  const next = steps.findLast((step) => step < least || (amount !== null && step < amount));
  if (next === undefined) return amount;
  return next < least ? most : next;
}
