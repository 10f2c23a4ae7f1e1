import { describe, expect, it } from 'vitest';
import { replaceBlockedStorage } from './storage-fallback';

/**
 * Creates a window with the given stores. Access to a missing one throws, as in a browser that blocks cookies.
 */
function windowWith(stores: Partial<Record<'localStorage' | 'sessionStorage', Storage>>): Window {
  const refuse = (name: 'localStorage' | 'sessionStorage') => ({
    configurable: true,
    get: () => stores[name] ?? throwError('SecurityError'),
  });
  return Object.defineProperties(
    {},
    {
      localStorage: refuse('localStorage'),
      sessionStorage: refuse('sessionStorage'),
    },
  ) as Window;
}

function throwError(name: string): never {
  throw new DOMException('', name);
}

describe('replaceBlockedStorage', () => {
  it('keeps values in memory if the browser blocks a store', () => {
    const window = windowWith({ sessionStorage });
    replaceBlockedStorage(window);
    window.localStorage.setItem('lang', 'sr');
    expect(window.localStorage.getItem('lang')).toBe('sr');
    expect(window.localStorage.getItem('other')).toBeNull();
    expect(window.sessionStorage).toBe(sessionStorage);
  });

  it('returns the stored values if the store is full, and still removes the token on logout', () => {
    const held: Record<string, string> = { token: 'old', lang: 'en' };
    const full = Object.create(held, {
      setItem: { value: () => throwError('QuotaExceededError') },
      removeItem: { value: (key: string) => delete held[key] },
    });
    for (const key of Object.keys(held))
      Object.defineProperty(full, key, { enumerable: true, get: () => held[key] });
    const window = windowWith({ localStorage: full, sessionStorage });
    replaceBlockedStorage(window);
    expect(window.localStorage.getItem('lang')).toBe('en');
    window.localStorage.setItem('token', 'null');
    expect(window.localStorage.getItem('token')).toBe('null');
    expect(held).toEqual({ lang: 'en' });
  });
});
