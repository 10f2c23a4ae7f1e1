/*
 * Computes an icon pixel by pixel and packs it into a PNG file without an image library. The
 * colour of a pixel depends on its distance from the nearest stroke, and `chunk()` frames each
 * part of the file.
 */
import { crc32, deflateSync } from 'node:zlib';

type Colour = readonly [red: number, green: number, blue: number];
type Point = readonly [x: number, y: number];

const BASE: Colour = [6, 64, 45];
const ACCENT: Colour = [245, 179, 53];
/** The first letter of the operator's name as lines, in a square of 64 units. */
const STROKES: readonly (readonly [Point, Point])[] = [
  [
    [20, 14],
    [20, 50],
  ],
  [
    [22, 32],
    [42, 14],
  ],
  [
    [22, 32],
    [42, 50],
  ],
];
const HALF_WIDTH = 3.5;

/** Draws the site's icon as a PNG file, because not all browsers support SVG icons. */
export function drawFavicon(size: number): Buffer {
  // Units per pixel: 2 for a size of 32.
  const scale = 64 / size;
  const rows = Array.from({ length: size }, (_, y) => {
    const pixels = Array.from({ length: size }, (_, x) => {
      const point: Point = [(x + 0.5) * scale, (y + 0.5) * scale];
      const distance = Math.min(...STROKES.map(([from, to]) => distanceTo(point, from, to)));
      // Smooths the edge over one pixel. At size 32, a distance of 2.5 gives 1, 3.5 gives 0.5 and
      // 4.5 gives 0.
      const ink = Math.min(Math.max((HALF_WIDTH - distance) / scale + 0.5, 0), 1);
      return BASE.map((channel, i) => Math.round(channel + (ACCENT[i]! - channel) * ink));
    });
    // PNG expects a filter type before each row; 0 means unfiltered.
    return [0, ...pixels.flat()];
  });
  const header = Buffer.alloc(13);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  // 8 bits per channel and colour type 2, which is RGB. The remaining three bytes stay 0.
  header.set([8, 2], 8);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.from(rows.flat()))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function distanceTo([x, y]: Point, [x1, y1]: Point, [x2, y2]: Point): number {
  const [dx, dy] = [x2 - x1, y2 - y1];
  // Limiting the position to the stroke gives it round ends.
  const along = Math.min(Math.max(((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy), 0), 1);
  return Math.hypot(x - x1 - along * dx, y - y1 - along * dy);
}

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  // The checksum covers type and data, whereas the length counts only the data.
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}
