import { afterAll, afterEach, vi } from 'vitest';

/** The test environment has no layout, so these observers never report anything. */
const Observer = class {
  observe() {}
  disconnect() {}
};
globalThis.IntersectionObserver ??= Observer as unknown as typeof IntersectionObserver;
globalThis.ResizeObserver ??= Observer as unknown as typeof ResizeObserver;

/** Every test starts with empty storage and the URL "/". */
afterEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  history.replaceState(null, '', '/');
});

/** A test may have started a lazy import without waiting for it. */
afterAll(() => vi.dynamicImportSettled());
