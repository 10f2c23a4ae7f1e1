export interface NumberStyle {
  readonly decimals: number;
  readonly groupSeparator: string;
  readonly decimalSeparator: string;
  readonly groupSize: number;
}

/** Formats a number with fixed decimals and groups of digits, such as 1,234.50. */
export function groupedNumber(value: number, style: NumberStyle): string {
  const { decimals, groupSeparator, decimalSeparator, groupSize } = style;
  const [whole = '', fraction] = value.toFixed(Math.max(0, Math.trunc(decimals))).split('.');
  const groupEnd = new RegExp(`\\d(?=(\\d{${groupSize}})+$)`, 'g');
  const grouped = whole.replace(groupEnd, (digit) => digit + groupSeparator);
  return fraction ? grouped + (decimalSeparator || '.') + fraction : grouped;
}
