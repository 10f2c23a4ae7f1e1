import { afterEach } from 'vitest';

/** Every test starts on an empty device and a bare address. */
afterEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  history.replaceState(null, '', '/');
});
