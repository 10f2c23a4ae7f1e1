import { describe, expect, it } from 'vitest';
import { compareVersions } from './version-order';

describe('compareVersions', () => {
  it.each([
    ['11.2.3', '11.10', -1],
    ['11.2.3', '11.2.3', 0],
    ['12', '11.9.9', 1],
    ['1.0', '1', 1],
    ['1', '1.0', -1],
    ['1.x.2', '1.5.1', 1],
  ])('%s against %s: %d', (a, b, order) => expect(compareVersions(a, b)).toBe(order));
});
