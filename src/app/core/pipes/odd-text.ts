const NO_ODD = '-';

/**
 * Formats an odd with two decimals below 10, one or two below 100, and up to two above. Returns "-" for odds of
 * 1 or less, which are not offered, as there is nothing to win.
 */
export function oddText(odd: number): string {
  if (odd <= 1) return NO_ODD;
  const decimals = String(odd).split('.')[1]?.length ?? 0;
  const minDecimals = odd < 10 ? 2 : odd < 100 ? 1 : 0;
  const shownDecimals = Math.min(2, Math.max(minDecimals, decimals));
  // First round to more decimals than shown. The greater the odd, the more.
  const extraDecimals = odd < 10 ? 0 : odd < 100 ? 1 : odd < 1000 ? 2 : 3;
  const text = roundHalfUp(odd, shownDecimals + extraDecimals).toFixed(shownDecimals);
  return Number(text) > 1 ? text : NO_ODD;
}

/** Rounds the decimal number as it is written, not its binary value: 1.005 gives 1.01. */
export function roundHalfUp(value: number, decimals: number): number {
  return Number(`${Math.round(Number(`${value}e${decimals}`))}e-${decimals}`);
}
