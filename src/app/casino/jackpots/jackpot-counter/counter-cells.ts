interface CounterCell {
  readonly text: string;
  readonly isDigit: boolean;
  /** Another digit in this place is another cell; one that stays does not move. */
  readonly key: string;
}

/** Making one takes longer than writing many amounts. */
const WRITTEN = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** The digits of an amount with two decimals, in groups of three: whatever the currency, "," and ".". */
export function counterCells(amount: number): CounterCell[] {
  let digits = 0;
  return [...WRITTEN.format(amount)].map((text, place) => {
    const isDigit = text !== ',' && text !== '.';
    return { text, isDigit, key: isDigit ? `${text}-${digits++}` : `${text}${place}` };
  });
}
