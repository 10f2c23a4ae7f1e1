import { groupedNumber } from './grouped-number';
import { roundHalfUp } from './odd-text';

const STYLE = { groupSeparator: ',', decimalSeparator: '.', groupSize: 3 };

/** As in 1,234.50, whatever the language. The browser's own formats would do, but a phone needs 100 ms for its first. */
export function commaNumber(value: number, decimals = 2): string {
  return groupedNumber(roundHalfUp(value, decimals), { ...STYLE, decimals });
}
