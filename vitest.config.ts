import { defineConfig } from 'vitest/config';

/** The time zone of most users. In UTC, tests would not notice an offset with the wrong sign. */
process.env['TZ'] = 'Europe/Belgrade';

export default defineConfig({
  test: {
    restoreMocks: true,
    unstubGlobals: true,
    // Long enough for a busy machine.
    testTimeout: 30_000,
  },
});
