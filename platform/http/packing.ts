import { createHash } from 'node:crypto';
import type { Transform } from 'node:stream';
import {
  brotliCompress,
  brotliCompressSync,
  constants,
  createBrotliCompress,
  createGzip,
  gzipSync,
} from 'node:zlib';

/** As small as it gets in the few milliseconds that an answer may take. */
const BROTLI = {
  params: { [constants.BROTLI_PARAM_QUALITY]: 5, [constants.BROTLI_PARAM_LGWIN]: 18 },
};
/** The next better ones take twenty times as long, and keep a whole core busy while many pages are opened. */
const BETTER = { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } };

type Encoding = 'br' | 'gzip';

/** The best of what a client says it can unpack. */
export function encodingFor(accepted: string | string[] | undefined): Encoding | undefined {
  const names = String(accepted ?? '').split(/, */);
  return (['br', 'gzip'] as const).find((name) => names.includes(name));
}

export function pack(content: string | Uint8Array, encoding: Encoding): Buffer {
  return encoding === 'br' ? brotliCompressSync(content, BROTLI) : gzipSync(content);
}

/** What was sent lately, by its digest; packed from the second time on. */
const sent = new Map<string, Buffer | null>();
const MOST_REMEMBERED = 200;

/** What is sent again and again is worth packing better, as delivery networks do: nobody waits for it. */
export function packAnswer(content: string | Uint8Array, encoding: Encoding): Buffer {
  if (encoding !== 'br') return pack(content, encoding);
  const key = createHash('sha1').update(content).digest('base64');
  const known = sent.get(key);
  if (known) return known;
  const packed = pack(content, encoding);
  if (sent.has(key)) {
    sent.set(key, packed);
    brotliCompress(content, BETTER, (error, best) => !error && sent.set(key, best));
  } else {
    sent.set(key, null);
    if (sent.size > MOST_REMEMBERED) sent.delete(sent.keys().next().value!);
  }
  return packed;
}

/** Packs a stream that the client reads while it goes on: whatever is written leaves at once. */
export function packer(encoding: Encoding): Transform {
  return encoding === 'br'
    ? createBrotliCompress({ ...BROTLI, flush: constants.BROTLI_OPERATION_FLUSH })
    : createGzip({ flush: constants.Z_SYNC_FLUSH });
}
