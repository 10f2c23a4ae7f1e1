import { afterAll, afterEach, vi } from 'vitest';

/** Nothing is laid out here, so nothing comes into view or changes its size. */
const Observer = class {
  observe() {}
  disconnect() {}
};
globalThis.IntersectionObserver ??= Observer as unknown as typeof IntersectionObserver;
globalThis.ResizeObserver ??= Observer as unknown as typeof ResizeObserver;

/** Every test starts on an empty device and a bare address. */
afterEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  history.replaceState(null, '', '/');
});

/** What a test has asked for without waiting may be a whole download of the client. */
afterAll(() => vi.dynamicImportSettled());
