import { describe, expect, it } from 'vitest';
import { counterCells } from './counter-cells';

const written = (amount: number) =>
  counterCells(amount)
    .map(({ text }) => text)
    .join('');
const countAnimatedDigits = (from: number, to: number) => {
  const before = counterCells(from).map(({ key }) => key);
  return counterCells(to).filter(({ isDigit, key }) => isDigit && !before.includes(key)).length;
};

describe('counterCells', () => {
  it('formats two decimals and groups of three digits', () => {
    expect([1234567.891, 99.996, 0].map(written)).toEqual(['1,234,567.89', '100.00', '0.00']);
  });

  it('animates only changed digits, and all digits when the amount gets longer', () => {
    expect([
      countAnimatedDigits(1000.5, 1000.6),
      countAnimatedDigits(1000.5, 1000.5),
      countAnimatedDigits(999.5, 1000.5),
    ]).toEqual([1, 0, 6]);
  });
});
