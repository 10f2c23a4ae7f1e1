const NO_ODD = '-';

/**
 * An odd with as many decimals as its size leaves room for: two below 10, one or two below 100, none to
 * two above. At or below 1 there is nothing to win, so nothing is offered.
 */
export function oddText(odd: number): string {
  if (odd <= 1) return NO_ODD;
  const decimals = String(odd).split('.')[1]?.length ?? 0;
  const leastShown = odd < 10 ? 2 : odd < 100 ? 1 : 0;
  const shown = Math.min(2, Math.max(leastShown, decimals));
  // Rounded first a little finer than it is shown, the more the greater the odd.
  const finer = odd < 10 ? 0 : odd < 100 ? 1 : odd < 1000 ? 2 : 3;
  const text = roundHalfUp(odd, shown + finer).toFixed(shown);
  return Number(text) > 1 ? text : NO_ODD;
}

/** Rounds the decimal number that is written, not the binary one behind it: 1.005 gives 1.01. */
export function roundHalfUp(value: number, decimals: number): number {
  return Number(`${Math.round(Number(`${value}e${decimals}`))}e-${decimals}`);
}
