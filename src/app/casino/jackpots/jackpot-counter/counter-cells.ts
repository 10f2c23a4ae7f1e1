import { commaNumber } from '../../../core/pipes/comma-number';

interface CounterCell {
  readonly text: string;
  readonly isDigit: boolean;
  /** Another digit in this place is another cell; one that stays does not move. */
  readonly key: string;
}

/** The digits of an amount with two decimals, in groups of three: whatever the currency, "," and ".". */
export function counterCells(amount: number): CounterCell[] {
  let digits = 0;
  return [...commaNumber(amount)].map((text, place) => {
    const isDigit = text !== ',' && text !== '.';
    return { text, isDigit, key: isDigit ? `${text}-${digits++}` : `${text}${place}` };
  });
}
