import { type ChildProcess, spawn } from 'node:child_process';
import { test as base, expect } from '@playwright/test';
import type { EditionCode } from '../platform/editions/edition.ts';
import { freePort } from '../tools/run.ts';
import { shiftClock } from './shift-clock.ts';

/** Starting a platform can take long on a busy machine. */
const START_TIMEOUT = 60_000;

/** The platform of a test file, and the requests with which its tests control it. */
export class TestPlatform {
  readonly url: string;
  /** How far the clocks of the platform and the browser are ahead of the machine's clock, in ms. */
  readonly clockOffset: number;

  constructor(url: string, clockOffset: number) {
    this.url = url;
    this.clockOffset = clockOffset;
  }

  /** The platform's time, for tests that control the clock of their page. */
  now(): number {
    return Date.now() + this.clockOffset;
  }

  async steer(path: string, body: unknown = {}): Promise<unknown> {
    const response = await fetch(`${this.url}/steering/${path}`, {
      method: 'POST',
      body: JSON.stringify(body),
    });
    if (!response.ok) throw new Error(`Steering ${path}: ${response.status} ${await response.text()}`);
    return response.json();
  }
}

interface WorkerFixtures {
  readonly edition: EditionCode;
  /** Enables all features that any operator may have. */
  readonly showcase: boolean;
  /** The time in the past at which the platform and the browser start, whatever the machine's clock says. */
  readonly moment: string;
  readonly platform: TestPlatform;
}

export const test = base.extend<{ fresh: void }, WorkerFixtures>({
  edition: ['korrs', { scope: 'worker', option: true }],
  showcase: [false, { scope: 'worker', option: true }],
  // A Saturday afternoon. The offer depends on the time of day, but the tests must not.
  moment: ['2025-10-18T16:00+02:00', { scope: 'worker', option: true }],
  platform: [
    ({ edition, showcase, moment }, use) =>
      withPlatform(edition, Date.parse(moment) - Date.now(), use, showcase),
    // The start of the platform does not use up the first test's own timeout.
    { scope: 'worker', timeout: 2 * START_TIMEOUT },
  ],
  // Gives every page the platform's time, also those that a test opens for another user.
  browser: [
    async ({ browser, platform }, use) => {
      const newContext = browser.newContext.bind(browser);
      browser.newContext = async (options) => {
        const context = await newContext(options);
        await context.addInitScript(shiftClock, platform.clockOffset);
        await context.addInitScript(skipWelcomePictures);
        return context;
      };
      await use(browser);
    },
    { scope: 'worker' },
  ],
  baseURL: ({ platform }, use) => use(platform.url),
  fresh: [({ platform }, use) => platform.steer('reset').then(() => use()), { auto: true }],
});

export { expect };

/** Matches the URLs of all scripts of the client except the first one. */
export const LATER_SCRIPTS = /^[^/]+\/\/[^/]+\/(?!main-\w+\.)[^/]+-[\w-]{8}\.js$/;

/**
 * Starts a platform, passes it to `use` and stops it afterwards. A test that needs a second platform passes the
 * `clockOffset` of the first, so that it has the same time as the browser.
 */
export async function withPlatform(
  edition: EditionCode,
  clockOffset: number,
  use: (platform: TestPlatform) => Promise<void>,
  showcase = false,
): Promise<void> {
  const port = await freePort();
  const platform = new TestPlatform(`http://localhost:${port}`, clockOffset);
  const args = ['--import', './e2e/shift-clock.ts', 'platform/main.ts', '--unplayed', '--port', String(port)];
  args.push('--edition', edition);
  if (showcase) args.push('--showcase');
  const env = { ...process.env, CLOCK_OFFSET: String(clockOffset) };
  const child = spawn('node', args, { env, stdio: ['ignore', 'ignore', 'inherit'] });
  try {
    await waitUntilStarted(platform.url, child);
    await use(platform);
  } finally {
    child.kill();
  }
}

/**
 * Waits until exactly one client is connected and subscribed to the push messages of this user. Visitors are
 * "anonymous".
 */
export async function waitForSubscription(platform: TestPlatform, username: string): Promise<void> {
  const exchange = username === 'anonymous' ? 'VUDO_ALL' : 'VUDO_LIVE_USER';
  const destination = expect.stringContaining(`/${exchange}/`);
  const subscriptions = expect.arrayContaining([expect.objectContaining({ destination })]);
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username }, subscriptions }]);
}

/** One edition greets visitors with pictures. Marks them as seen, unless a test wants to see them. */
function skipWelcomePictures(): void {
  if (!location.protocol.startsWith('http') || sessionStorage.getItem('showWelcome')) return;
  localStorage.setItem('korvan/imageLastShowingTime', String(Date.now()));
}

async function waitUntilStarted(url: string, child: ChildProcess): Promise<void> {
  const end = Date.now() + START_TIMEOUT;
  while (Date.now() < end && child.exitCode === null) {
    const response = await fetch(`${url}/properties`).catch(() => null);
    if (response?.ok) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  throw new Error('The platform does not start');
}
