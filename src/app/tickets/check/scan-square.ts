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
  const [topLeft, topRight, bottomRight, bottomLeft] = corners as [Corner, Corner, Corner, Corner];
  const { left, top, right, bottom } = square;
  return (
    topLeft[0] >= left &&
    topLeft[1] >= top &&
    topRight[0] <= right &&
    topRight[1] >= top &&
    bottomRight[0] <= right &&
    bottomRight[1] <= bottom &&
    bottomLeft[0] >= left &&
    bottomLeft[1] <= bottom
  );
}
