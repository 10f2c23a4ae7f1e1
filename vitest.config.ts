import { defineConfig } from 'vitest/config';

/** Where most users live: a wrong sign of the offset shows, which it would not in UTC. */
process.env['TZ'] = 'Europe/Belgrade';

export default defineConfig({
  test: {
    restoreMocks: true,
    unstubGlobals: true,
    // Patient with a busy machine: a test that hangs fails all the same.
    testTimeout: 30_000,
  },
});
