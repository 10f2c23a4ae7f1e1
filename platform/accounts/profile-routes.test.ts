import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { ask } = startTestPlatform();

test('accepts documents up to the size limit of their type', async () => {
  for (const [documentType, bytes, answer] of [
    ['ID', 1_048_575, 'OK'],
    ['ID', 1_048_576, 'ERROR'],
    ['CC', 1_999_999, 'OK'],
    ['CC', 2_000_000, 'ERROR'],
  ] as const) {
    const path = `/profile/uploadVerificationDocument.html?documentType=${documentType}&mimeType=pdf`;
    const { vudoResponseStatus } = await ask('ana', path, Buffer.alloc(bytes, '%PDF-').toString('base64'));
    assert.equal(vudoResponseStatus, answer, `${documentType} of ${bytes} bytes`);
  }
});

test('refuses an identity document without a picture', async () => {
  const { vudoResponseStatus } = await ask(
    'ana',
    '/profile/uploadVerificationDocument.html?documentType=ID',
    'null',
  );
  assert.equal(vudoResponseStatus, 'ERROR');
});
