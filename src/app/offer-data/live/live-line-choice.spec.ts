import { describe, expect, it } from 'vitest';
import { balancedLine, smallestLine } from './live-line-choice';
import type { LiveOdd } from './live-odds-map';

type Lines = Readonly<Record<string, number | Partial<LiveOdd>>>;

const odd = (given: number | Partial<LiveOdd>) =>
  ({ liveBetStatus: 'U', value: 1.9, ...(typeof given === 'number' ? { value: given } : given) }) as LiveOdd;
const mapOf = (tips: Readonly<Record<string, Lines>>) =>
  new Map(
    Object.entries(tips).map(([tip, lines]) => [
      tip,
      new Map(Object.entries(lines).map(([line, given]) => [line, odd(given)])),
    ]),
  );

describe('line of a live market', () => {
  it.each<[string, Lines, string | null]>([
    ['compares numbers', { '10.5': 2, '2.5': 2, '3.5': 2 }, '2.5'],
    ['compares "0" as text', { '0.5': 2, '0': 2 }, '0'],
    ['compares specifiers by their first number', { 'total=10.5': 2, 'total=2.5': 2 }, 'total=2.5'],
    ['skips closed odds', { '1.5': { liveBetStatus: 'S' }, '2.5': { disabled: true }, '3.5': 2 }, '3.5'],
    ['returns "NULL" if it is the only line', { NULL: 2 }, 'NULL'],
    ['returns null without an open odd', { '1.5': 0 }, null],
  ])('smallestLine %s', (_, lines, line) => {
    expect(smallestLine(mapOf({ '1': lines }), ['1', '2'])).toBe(line);
  });

  it('balancedLine returns the first line with the closest odds, but never "NULL"', () => {
    const odds = mapOf({
      '1': { '1.5': 1.4, '2.5': 1.9, '3.5': 1.9 },
      '2': { '1.5': 2.9, '2.5': 1.95, '3.5': 1.95 },
    });
    expect(balancedLine(odds, ['1', '2'])).toBe('2.5');
    expect(balancedLine(mapOf({ '1': { NULL: 2 }, '2': { NULL: 2 } }), ['1', '2'])).toBeNull();
    expect(balancedLine(mapOf({ '1': { '1.5': 2 } }), ['1', '2'])).toBeNull();
  });
});
