/** A point that the scanner reports, in device pixels. */
type Corner = readonly [x: number, y: number];

export interface Square {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/** Converts a rectangle on the page into device pixels. */
export function toDevicePixels({ left, top, right, bottom }: Square, pixelRatio: number): Square {
  return {
    left: left * pixelRatio,
    top: top * pixelRatio,
    right: right * pixelRatio,
    bottom: bottom * pixelRatio,
  };
}

/** Whether the whole barcode is inside the square. Accepts it if the scanner reports no corners. */
export function isInSquare(corners: readonly Corner[] | undefined, square: Square | null): boolean {
  if (!square || corners?.length !== 4) return true;
  const { left, top, right, bottom } = square;
  return corners.every(([x, y]) => x >= left && x <= right && y >= top && y <= bottom);
}
