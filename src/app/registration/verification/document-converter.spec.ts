import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { DocumentConverter, MAX_PRINT_SIZE } from './document-converter';
import type { DocumentImageOptions } from './document-image';

const JPEG = new Uint8Array([0xff, 0xd8]);
const PNG = new Uint8Array([0x89, 0x50, 0x4e, 0x47]);
const GIF = new Uint8Array([0x47, 0x49, 0x46, 0x38]);

it.each([
  ['keeps a small image', PNG, 10, undefined],
  ['converts a small image of another type', GIF, 10, 1],
  ['reduces the width and height of a large image', JPEG, 3.1 * MAX_PRINT_SIZE, 3],
])('for small print, %s and allows up to 2 MB', async (_, start, size, divisor) => {
  const requests: DocumentImageOptions[] = [];
  vi.stubGlobal(
    'Worker',
    class {
      onmessage?: (message: object) => void;
      terminate = () => undefined;
      postMessage(options: DocumentImageOptions): void {
        requests.push(options);
        this.onmessage?.({ data: new Blob([], { type: 'image/jpeg' }) });
      }
    },
  );
  const file = await TestBed.inject(DocumentConverter).readPrint(new Blob([start, new Uint8Array(size)]));
  expect(file.type).toBe(divisor ? 'jpeg' : 'png');
  expect(requests).toEqual(divisor ? [expect.objectContaining({ divisor, sizeLimit: MAX_PRINT_SIZE })] : []);
});
