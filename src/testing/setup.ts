import { afterEach } from 'vitest';

/** Nothing is laid out here, so nothing ever comes into view. */
globalThis.IntersectionObserver ??= class {
  observe() {}
  disconnect() {}
} as unknown as typeof IntersectionObserver;

/** Every test starts on an empty device and a bare address. */
afterEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  history.replaceState(null, '', '/');
});
