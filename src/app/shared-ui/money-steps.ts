/** Parses the stakes or deposits for the "–" and "+" buttons, which the operator lists as "10, 20, 50". */
export function stepsOf(list: string | null): readonly number[] {
  return list?.trim()
    ? list
        .trim()
        .split(/\s*,\s*/)
        .map(Number)
    : [];
}

/** Returns the next higher step, limited to `most`. Returns the same amount if there is no higher step. */
export function stepUp<Amount extends number | null>(
  steps: readonly number[],
  amount: Amount,
  most = Infinity,
): Amount | number {
  const next = steps.find((step) => step > most || step > (amount ?? 0));
  return next === undefined ? amount : Math.min(next, most);
}

/** Returns the next lower step. Below `least` it continues with `most`, if that is given. */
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
