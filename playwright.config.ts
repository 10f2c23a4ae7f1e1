import { defineConfig } from '@playwright/test';

/** Run these tests with `npm run test:browser`, which finds the browser. Each test file has its own platform. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: false,
  workers: 4,
  // Another process can slow down a test so much that it fails, so each test has a second try and long timeouts.
  // `npm test` lists the tests that needed it.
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
    // Recording a trace takes longer than the test itself.
    trace: 'on-first-retry',
  },
});
