import { Service } from '@angular/core';
import { strFromU8, unzlibSync } from 'fflate';

/** Decodes the bodies of pushed messages. */
@Service()
export class MessageUtilService {
  /** A compressed body is the base64 text of a zlib stream of JSON. Gives null for anything broken. */
  decodeMessage<T = unknown>(body: string, compressed: boolean): T | null {
    let text = body;
    try {
      if (compressed) text = strFromU8(unzlibSync(Uint8Array.from(atob(body), (c) => c.charCodeAt(0))));
      return JSON.parse(text) as T;
    } catch (error) {
      console.error(error);
      console.log('err msg', text);
      return null;
    }
  }
}
