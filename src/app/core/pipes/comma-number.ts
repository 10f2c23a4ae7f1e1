import { groupedNumber } from './grouped-number';
import { roundHalfUp } from './odd-text';

const STYLE = { groupSeparator: ',', decimalSeparator: '.', groupSize: 3 };

/**
 * Formats as 1,234.50 in every language. The browser's own formatting would do the same, but its first use takes
 * 100 ms on a phone.
 */
export function commaNumber(value: number, decimals = 2): string {
  return groupedNumber(roundHalfUp(value, decimals), { ...STYLE, decimals });
}
