import { commaNumber } from '../../../core/pipes/comma-number';

interface CounterCell {
  readonly text: string;
  readonly isDigit: boolean;
  /** Changes when the digit changes, so that only changed digits are drawn anew and animated. */
  readonly key: string;
}

/**
 * Splits an amount into its characters, with two decimals and groups of three digits. The separators are "," and
 * "." for every currency.
 */
export function counterCells(amount: number): CounterCell[] {
  let digits = 0;
  return [...commaNumber(amount)].map((text, index) => {
    const isDigit = text !== ',' && text !== '.';
    return { text, isDigit, key: isDigit ? `${text}-${digits++}` : `${text}${index}` };
  });
}
