/*
 * Packs JSON the way `decodeMessage` expects it and checks the result at sizes below and above the
 * first buffer of `unpack`, and for broken input.
 */
import { TestBed } from '@angular/core/testing';
import { strFromU8, strToU8, zlibSync } from 'fflate';
import { describe, expect, it, vi } from 'vitest';
import { MessageUtilService } from './message-util-service';

describe('MessageUtilService', () => {
  const packed = (text: string) => btoa(strFromU8(zlibSync(strToU8(text)), true));
  const decode = (body: string) => TestBed.inject(MessageUtilService).decodeMessage(body, true);

  // The JSON has `length` + 3 bytes, for two quotes and the two-byte "š": 16_382 gives 16,385, one
  // more than the buffer holds.
  it.each([1, 16_382, 16_383, 300_000])('decompresses a message of %i characters', (length) => {
    const text = 'š'.padEnd(length, 'x');
    expect(decode(packed(JSON.stringify(text)))).toBe(text);
  });

  it('returns null for an invalid message', () => {
    vi.spyOn(console, 'error').mockReturnValue();
    expect(decode(packed('{"broken'))).toBeNull();
    expect(decode(btoa('no zlib stream'))).toBeNull();
  });
});
