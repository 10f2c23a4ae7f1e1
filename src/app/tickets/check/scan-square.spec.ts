import { expect, it } from 'vitest';
import { isInSquare, toDevicePixels } from './scan-square';

it('accepts a barcode only if all corners are inside the square, measured in device pixels', () => {
  const square = toDevicePixels({ left: 50, top: 50, right: 100, bottom: 100 }, 2);
  const barcode = (left: number, top: number, right: number, bottom: number) =>
    [
      [left, top],
      [right, top],
      [right, bottom],
      [left, bottom],
    ] as const;
  expect(isInSquare(barcode(100, 100, 200, 200), square)).toBe(true);
  for (const outside of [
    barcode(99, 110, 150, 150),
    barcode(110, 99, 150, 150),
    barcode(110, 110, 201, 150),
  ]) {
    expect(isInSquare(outside, square)).toBe(false);
  }
  expect(isInSquare(barcode(110, 110, 150, 201), square)).toBe(false);
  expect([isInSquare(undefined, square), isInSquare(barcode(0, 0, 1, 1), null)]).toEqual([true, true]);
});
