import { HEIGHT, type Picture, WIDTH } from './picture.ts';

/** H.264 encodes pictures in blocks of 16 x 16 pixels. */
const BLOCK = 16;
const COLUMNS = WIDTH / BLOCK;
const BLOCKS = COLUMNS * (HEIGHT / BLOCK);
const FRAME_NUMBER_BITS = 8;

/** First byte of each unit of the stream, with its priority and its type. */
const UNIT = { SEQUENCE: 0x67, PICTURE: 0x68, WHOLE: 0x65, CHANGES: 0x41 };

/** Writes H.264 data. Uses only blocks with uncompressed pixels, because this video doesn't need more. */
class Bits {
  private readonly bytes: number[] = [];
  private free = 0;

  constructor(unit: number) {
    this.bytes.push(unit);
  }

  /** Writes a number with a fixed number of bits. */
  fixed(value: number, bits: number): this {
    for (let bit = bits - 1; bit >= 0; bit--) {
      if (!this.free) {
        this.bytes.push(0);
        this.free = 8;
      }
      this.free--;
      this.bytes[this.bytes.length - 1]! |= ((value >> bit) & 1) << this.free;
    }
    return this;
  }

  /** Writes numbers with a variable length: small numbers need fewer bits. */
  variable(...values: readonly number[]): this {
    for (const value of values) {
      const length = Math.floor(Math.log2(value + 1));
      this.fixed(0, length).fixed(value + 1, length + 1);
    }
    return this;
  }

  pixels(points: Uint8Array, width: number, column: number, row: number, size: number): this {
    this.free = 0;
    for (let y = row * size; y < (row + 1) * size; y++) {
      const start = y * width + column * size;
      this.bytes.push(...points.subarray(start, start + size));
    }
    return this;
  }

  /** Ends the unit. Inserts extra bytes where the data would look like the start of another unit. */
  end(): Uint8Array {
    this.fixed(1, 1);
    const safe: number[] = [];
    let zeros = 0;
    for (const byte of this.bytes) {
      if (zeros >= 2 && byte <= 3) {
        safe.push(3);
        zeros = 0;
      }
      safe.push(byte);
      zeros = byte ? 0 : zeros + 1;
    }
    return Uint8Array.from(safe);
  }
}

/**
 * Returns the sequence parameters: the size of the pictures, and that they are shown in the order of the stream.
 */
export function sequenceUnit(): Uint8Array {
  return new Bits(UNIT.SEQUENCE)
    .fixed(66, 8)
    .fixed(0b1100_0000, 8)
    .fixed(20, 8)
    .variable(0, FRAME_NUMBER_BITS - 4, 2, 1)
    .fixed(0, 1)
    .variable(COLUMNS - 1, HEIGHT / BLOCK - 1)
    .fixed(0b1100, 4)
    .end();
}

/** Returns the picture parameters: no arithmetic coding, and no smoothing between the blocks. */
export function pictureUnit(): Uint8Array {
  return new Bits(UNIT.PICTURE)
    .variable(0, 0)
    .fixed(0, 2)
    .variable(0, 0, 0)
    .fixed(0, 3)
    .variable(0, 0, 0)
    .fixed(0b100, 3)
    .end();
}

/**
 * Encodes the first picture of a segment as a key frame. `number` distinguishes it from the previous key frame.
 */
export function encodeKeyFrame(picture: Picture, number: number): Uint8Array {
  const bits = new Bits(UNIT.WHOLE)
    .variable(0, 7, 0)
    .fixed(0, FRAME_NUMBER_BITS)
    .variable(number % 2)
    .fixed(0, 2)
    .variable(0, 1);
  for (let block = 0; block < BLOCKS; block++) writeBlock(bits.variable(25), picture, block);
  return bits.end();
}

/** Encodes the blocks that have changed since the previous picture. */
export function encodeChanges(picture: Picture, before: Picture, number: number): Uint8Array {
  const bits = new Bits(UNIT.CHANGES)
    .variable(0, 5, 0)
    .fixed(number, FRAME_NUMBER_BITS)
    .fixed(0, 3)
    .variable(0, 1);
  let skipped = 0;
  for (let block = 0; block < BLOCKS; block++) {
    if (isSameBlock(picture, before, block)) {
      skipped++;
      continue;
    }
    writeBlock(bits.variable(skipped, 30), picture, block);
    skipped = 0;
  }
  return (skipped ? bits.variable(skipped) : bits).end();
}

function writeBlock(bits: Bits, { light, blue, red }: Picture, block: number): void {
  const [column, row] = [block % COLUMNS, Math.floor(block / COLUMNS)];
  bits
    .pixels(light, WIDTH, column, row, BLOCK)
    .pixels(blue, WIDTH / 2, column, row, BLOCK / 2)
    .pixels(red, WIDTH / 2, column, row, BLOCK / 2);
}

function isSameBlock(picture: Picture, before: Picture, block: number): boolean {
  const [column, row] = [block % COLUMNS, Math.floor(block / COLUMNS)];
  const isSame = (points: Uint8Array, old: Uint8Array, width: number, size: number) => {
    for (let y = row * size; y < (row + 1) * size; y++) {
      const start = y * width + column * size;
      for (let at = start; at < start + size; at++) if (points[at] !== old[at]) return false;
    }
    return true;
  };
  return (
    isSame(picture.light, before.light, WIDTH, BLOCK) &&
    isSame(picture.blue, before.blue, WIDTH / 2, BLOCK / 2) &&
    isSame(picture.red, before.red, WIDTH / 2, BLOCK / 2)
  );
}
