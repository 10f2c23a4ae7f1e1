const NO_ODD = '-';

/**
 * Formats an odd with at least three digits, but at most two decimals: 1.50, 12.0, 12.25, 150. Returns "-" for
 * odds of 1 or less, which are not offered, as there is nothing to win.
 */
export function oddText(odd: number): string {
  if (odd <= 1) return NO_ODD;
  const wholeDigits = Math.min(String(Math.trunc(odd)).length, 4);
  const decimals = String(odd).split('.')[1]?.length ?? 0;
  const shownDecimals = Math.min(Math.max(decimals, 3 - wholeDigits), 2);
  // First round to more decimals than shown. The greater the odd, the more.
  const text = roundHalfUp(odd, shownDecimals + wholeDigits - 1).toFixed(shownDecimals);
  return Number(text) > 1 ? text : NO_ODD;
}

/** Rounds the decimal number as it is written, not its binary value: 1.005 gives 1.01. */
export function roundHalfUp(value: number, decimals: number): number {
  return Number(`${Math.round(Number(`${value}e${decimals}`))}e-${decimals}`);
}
