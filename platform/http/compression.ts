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

/** Best compression in the few milliseconds that a response may take. */
const BROTLI = {
  params: { [constants.BROTLI_PARAM_QUALITY]: 5, [constants.BROTLI_PARAM_LGWIN]: 18 },
};
/** Higher levels take twenty times as long, and would keep a CPU core busy while many pages are opened. */
const BACKGROUND_BROTLI = { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } };

type Encoding = 'br' | 'gzip';

/** Returns the best encoding that the client accepts. */
export function encodingFor(accepted: string | string[] | undefined): Encoding | undefined {
  const names = String(accepted ?? '').split(/, */);
  return (['br', 'gzip'] as const).find((name) => names.includes(name));
}

export function compress(content: string | Uint8Array, encoding: Encoding): Buffer {
  return encoding === 'br' ? brotliCompressSync(content, BROTLI) : gzipSync(content);
}

/** Recent responses by hash: `null` after the first request, compressed from the second one on. */
const recentResponses = new Map<string, Buffer | null>();
const MAX_RECENT_RESPONSES = 200;

/** Repeated responses are compressed better in the background, like in a CDN. */
export function compressResponse(content: string | Uint8Array, encoding: Encoding): Buffer {
  if (encoding !== 'br') return compress(content, encoding);
  const key = createHash('sha1').update(content).digest('base64');
  const cached = recentResponses.get(key);
  if (cached) return cached;
  const compressed = compress(content, encoding);
  if (recentResponses.has(key)) {
    recentResponses.set(key, compressed);
    brotliCompress(content, BACKGROUND_BROTLI, (error, best) => !error && recentResponses.set(key, best));
  } else {
    recentResponses.set(key, null);
    if (recentResponses.size > MAX_RECENT_RESPONSES)
      recentResponses.delete(recentResponses.keys().next().value!);
  }
  return compressed;
}

/** Compresses a stream that the client reads while it is written. All data is sent at once. */
export function createCompressor(encoding: Encoding): Transform {
  return encoding === 'br'
    ? createBrotliCompress({ ...BROTLI, flush: constants.BROTLI_OPERATION_FLUSH })
    : createGzip({ flush: constants.Z_SYNC_FLUSH });
}
