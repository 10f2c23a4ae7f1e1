import { defineConfig } from '@playwright/test';

/** `tools/browser-tests.ts` finds the browser; every test file has a platform of its own. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: false,
  workers: 4,
  // A shared machine may starve a browser for a while: patience costs nothing where nothing fails, and
  // what fails twice is a fault. The run ends with the names of those that needed the second try.
  retries: 1,
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: [['list'], ['json', { outputFile: 'dist/tests/browser.json' }]],
  use: {
    headless: true,
    serviceWorkers: 'block',
    viewport: { width: 390, height: 844 },
    locale: 'en-GB',
    launchOptions: { executablePath: process.env['CHROMIUM'] },
    // Writing one takes more than the test itself.
    trace: 'on-first-retry',
  },
});
