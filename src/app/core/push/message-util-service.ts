import { Service } from '@angular/core';
import { strFromU8, unzlibSync } from 'fflate';

/** Most messages find room in it. */
const ROOM = 16_384;

/** Decodes the bodies of pushed messages. */
@Service()
export class MessageUtilService {
  /** A compressed body is the base64 text of a zlib stream of JSON. Gives null for anything broken. */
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

/** Where the size is not known in advance the library clears 128 kB for it, which takes longer than all the rest. */
function unpack(packed: Uint8Array): Uint8Array {
  const data = unzlibSync(packed, { out: new Uint8Array(ROOM) });
  return data.length < ROOM ? data : unzlibSync(packed);
}
