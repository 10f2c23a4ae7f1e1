import { HEIGHT, WIDTH } from './picture.ts';

const encoder = new TextEncoder();
/** Id of the only track. */
const TRACK = 1;
/** Sample flags: a key frame, or a frame that depends on others. */
const KEY_FRAME = 0x2000000;
const DEPENDENT_FRAME = 0x1010000;
/** Identity matrix: the picture is not rotated or moved. */
const IDENTITY_MATRIX = [0x10000, 0, 0, 0, 0x10000, 0, 0, 0, 0x40000000];

type Bytes = Uint8Array;

const bytes = (...values: readonly number[]): Bytes => Uint8Array.from(values);
const short = (...values: readonly number[]): Bytes => bytes(...values.flatMap((v) => [v >> 8, v & 255]));
const long = (...values: readonly number[]): Bytes => {
  const view = new DataView(new ArrayBuffer(4 * values.length));
  values.forEach((value, i) => view.setUint32(4 * i, value));
  return new Uint8Array(view.buffer);
};
const zeros = (count: number): Bytes => new Uint8Array(count);

function join(parts: readonly Bytes[]): Bytes {
  const whole = zeros(parts.reduce((all, { length }) => all + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}

/** An MP4 file consists of nested boxes. Each starts with its length and its name. */
function box(name: string, ...parts: readonly Bytes[]): Bytes {
  const content = join(parts);
  return join([long(content.length + 8), encoder.encode(name), content]);
}

/** Returns the initialization segment. `rate` is the number of frames per second. */
export function initSegment(sequence: Uint8Array, picture: Uint8Array, rate: number): Uint8Array {
  const code = box(
    'avcC',
    bytes(1, ...sequence.subarray(1, 4), 0xff, 0xe1),
    short(sequence.length),
    sequence,
    bytes(1),
    short(picture.length),
    picture,
  );
  const sampleEntry = box(
    'avc1',
    zeros(6),
    short(1),
    zeros(16),
    short(WIDTH, HEIGHT),
    long(0x480000, 0x480000, 0),
    short(1),
    zeros(32),
    short(24, 0xffff),
    code,
  );
  const samples = box(
    'stbl',
    box('stsd', long(0, 1), sampleEntry),
    ...['stts', 'stsc', 'stco'].map((name) => box(name, long(0, 0))),
    box('stsz', long(0, 0, 0)),
  );
  const data = box('dinf', box('dref', long(0, 1), box('url ', long(1))));
  const media = box(
    'mdia',
    box('mdhd', long(0, 0, 0, rate, 0), short(0x55c4, 0)),
    box('hdlr', long(0, 0), encoder.encode('vide'), zeros(13)),
    box('minf', box('vmhd', long(1), zeros(8)), data, samples),
  );
  const track = box(
    'tkhd',
    long(3, 0, 0, TRACK, 0, 0, 0, 0, 0, 0, ...IDENTITY_MATRIX, WIDTH << 16, HEIGHT << 16),
  );
  return join([
    box('ftyp', encoder.encode('iso5'), long(512), encoder.encode('iso5iso6mp41')),
    box(
      'moov',
      box(
        'mvhd',
        long(0, 0, 0, rate, 0, 0x10000),
        short(0x100),
        zeros(10),
        long(...IDENTITY_MATRIX),
        zeros(24),
        long(2),
      ),
      box('trak', track, media),
      box('mvex', box('trex', long(0, TRACK, 1, 1, 0, 0))),
    ),
  ]);
}

/** Returns a media segment. `start` is the index of its first frame in the whole video. */
export function mediaSegment(number: number, start: number, pictures: readonly Uint8Array[]): Uint8Array {
  const coded = pictures.map((picture) => join([long(picture.length), picture]));
  const rows = coded.flatMap(({ length }, i) => [length, i ? DEPENDENT_FRAME : KEY_FRAME]);
  const run = (offset: number) => box('trun', long(0x601, coded.length, offset, ...rows));
  const head = (offset: number) =>
    box(
      'moof',
      box('mfhd', long(0, number)),
      box('traf', box('tfhd', long(0x20000, TRACK)), box('tfdt', long(0x1000000, 0, start)), run(offset)),
    );
  const { length } = head(0);
  return join([head(length + 8), box('mdat', ...coded)]);
}
