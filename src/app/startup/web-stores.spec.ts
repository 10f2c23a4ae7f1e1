import { describe, expect, it } from 'vitest';
import { mendWebStores } from './web-stores';

/** A window whose stores are those given; one that is missing is refused, as by a browser without cookies. */
function windowWith(stores: Partial<Record<'localStorage' | 'sessionStorage', Storage>>): Window {
  const refuse = (name: 'localStorage' | 'sessionStorage') => ({
    configurable: true,
    get: () => stores[name] ?? raise('SecurityError'),
  });
  return Object.defineProperties(
    {},
    {
      localStorage: refuse('localStorage'),
      sessionStorage: refuse('sessionStorage'),
    },
  ) as Window;
}

function raise(name: string): never {
  throw new DOMException('', name);
}

describe('the stores of the browser', () => {
  it('hold for this visit when the browser refuses them', () => {
    const window = windowWith({ sessionStorage });
    mendWebStores(window);
    window.localStorage.setItem('lang', 'sr');
    expect(window.localStorage.getItem('lang')).toBe('sr');
    expect(window.localStorage.getItem('other')).toBeNull();
    expect(window.sessionStorage).toBe(sessionStorage);
  });

  it('give what they held when there is no room left, and take a logout all the same', () => {
    const held: Record<string, string> = { token: 'old', lang: 'en' };
    const full = Object.create(held, {
      setItem: { value: () => raise('QuotaExceededError') },
      removeItem: { value: (key: string) => delete held[key] },
    });
    for (const key of Object.keys(held))
      Object.defineProperty(full, key, { enumerable: true, get: () => held[key] });
    const window = windowWith({ localStorage: full, sessionStorage });
    mendWebStores(window);
    expect(window.localStorage.getItem('lang')).toBe('en');
    window.localStorage.setItem('token', 'null');
    expect(window.localStorage.getItem('token')).toBe('null');
    expect(held).toEqual({ lang: 'en' });
  });
});
