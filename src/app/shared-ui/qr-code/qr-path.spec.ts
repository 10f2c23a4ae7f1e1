import { expect, it } from 'vitest';
import { qrPath } from './qr-path';

it('draws each strip of dark modules once, also where a row ends and the next begins dark', () => {
  const data = [1, 1, 0, 0, 0, 1, 1, 0, 1];
  expect(qrPath({ size: 3, data }).path).toBe('M0 0h2v1h-2zM2 1h1v1h-1zM0 2h1v1h-1zM2 2h1v1h-1z');
});
