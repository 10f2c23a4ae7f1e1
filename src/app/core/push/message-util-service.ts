import { Service } from '@angular/core';
import { strFromU8, unzlibSync } from 'fflate';

/** Buffer size in bytes that is enough for most messages. */
const BUFFER_SIZE = 16_384;

/** Decodes the bodies of pushed messages. */
@Service()
export class MessageUtilService {
  /** A compressed body is a base64-encoded zlib stream of JSON. Returns `null` if the body is invalid. */
  decodeMessage<T = unknown>(body: string, compressed: boolean): T | null {
    let text = body;
    try {
      if (compressed) text = strFromU8(unpack(Uint8Array.from(atob(body), (c) => c.charCodeAt(0))));
      return JSON.parse(text) as T;
    } catch (error) {
      console.error(error);
      console.log('err msg', text);
      return null;
    }
  }
}

/**
 * Tries a small buffer first. Without one, the library clears 128 kB, which takes longer than everything else.
 */
function unpack(packed: Uint8Array): Uint8Array {
  const data = unzlibSync(packed, { out: new Uint8Array(BUFFER_SIZE) });
  return data.length < BUFFER_SIZE ? data : unzlibSync(packed);
}
