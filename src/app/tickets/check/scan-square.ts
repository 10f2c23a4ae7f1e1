/** A point as the scanner gives it, in pixels of the device. */
type Corner = readonly [x: number, y: number];

export interface Square {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/** Where something on the page stands in the pixels of the device. */
export function onDevice({ left, top, right, bottom }: Square, pixelRatio: number): Square {
  return {
    left: left * pixelRatio,
    top: top * pixelRatio,
    right: right * pixelRatio,
    bottom: bottom * pixelRatio,
  };
}

/** Whether all of the barcode is within the square; a scanner that knows no corners is believed. */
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
