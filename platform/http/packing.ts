import type { Transform } from 'node:stream';
import { brotliCompressSync, constants, createBrotliCompress, createGzip, gzipSync } from 'node:zlib';

/** As small as it gets in the few milliseconds that an answer may take. */
const BROTLI = {
  params: { [constants.BROTLI_PARAM_QUALITY]: 5, [constants.BROTLI_PARAM_LGWIN]: 18 },
};

type Encoding = 'br' | 'gzip';

/** The best of what a client says it can unpack. */
export function encodingFor(accepted: string | string[] | undefined): Encoding | undefined {
  const names = String(accepted ?? '').split(/, */);
  return (['br', 'gzip'] as const).find((name) => names.includes(name));
}

export function pack(content: string | Uint8Array, encoding: Encoding): Buffer {
  return encoding === 'br' ? brotliCompressSync(content, BROTLI) : gzipSync(content);
}

/** Packs a stream that the client reads while it goes on: whatever is written leaves at once. */
export function packer(encoding: Encoding): Transform {
  return encoding === 'br'
    ? createBrotliCompress({ ...BROTLI, flush: constants.BROTLI_OPERATION_FLUSH })
    : createGzip({ flush: constants.Z_SYNC_FLUSH });
}
