import { expect, it } from 'vitest';
import { qrPath } from './qr-path';

it('draws each run of dark modules once, and ends it at the end of the row', () => {
  const data = [1, 1, 0, 0, 0, 1, 1, 0, 1];
  expect(qrPath({ size: 3, data }).path).toBe('M0 0h2v1h-2zM2 1h1v1h-1zM0 2h1v1h-1zM2 2h1v1h-1z');
});
