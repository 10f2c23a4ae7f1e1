/** Parses the stakes or deposits for the "–" and "+" buttons, which the operator lists as "10, 20, 50". */
export function parseSteps(list: string | null): readonly number[] {
  const text = list?.trim();
  return text ? text.split(/\s*,\s*/).map(Number) : [];
}

/** Returns the next higher step, limited to `max`. Returns the same amount if there is no higher step. */
export function stepUp<Amount extends number | null>(
  steps: readonly number[],
  amount: Amount,
  max = Infinity,
): Amount | number {
  const next = steps.find((step) => step > max || step > (amount ?? 0));
  return next === undefined ? amount : Math.min(next, max);
}

/**
 * Returns the next lower step. Below `min` it continues with `wrapTo`, if that is given. Returns the same amount
 * if there is no lower step.
 */
export function stepDown<Amount extends number | null>(
  steps: readonly number[],
  amount: Amount,
  {
    min = -Infinity,
    wrapTo,
  }: { readonly min?: number | undefined; readonly wrapTo?: number | undefined } = {},
): Amount | number {
  const next = steps.findLast((step) => step < min || (amount !== null && step < amount));
  if (next === undefined) return amount;
  return next < min ? (wrapTo ?? amount) : next;
}
