import assert from 'node:assert/strict';
import { test } from 'node:test';
import { brotliDecompressSync } from 'node:zlib';
import { compressResponse } from './compression.ts';

test('compresses a repeated response better, without delaying it', async () => {
  const answer = JSON.stringify(Array.from({ length: 3000 }, (_, i) => ({ place: i, odd: (i * i) % 997 })));
  const first = compressResponse(answer, 'br');
  let latest = compressResponse(answer, 'br');
  assert.equal(latest.length, first.length);
  while (latest.length === first.length) {
    await new Promise((resolve) => setTimeout(resolve, 20));
    latest = compressResponse(answer, 'br');
  }
  assert.ok(latest.length < first.length);
  assert.equal(brotliDecompressSync(latest).toString(), answer);
});
