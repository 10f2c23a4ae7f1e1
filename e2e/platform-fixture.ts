import { type ChildProcess, spawn } from 'node:child_process';
import { test as base, expect } from '@playwright/test';
import type { EditionCode } from '../platform/editions/edition.ts';
import { freePort } from '../tools/run.ts';

/** A busy machine may take long to start a platform. */
const START_PATIENCE = 60_000;

/** The platform of one test file, and the requests by which a test steers it. */
export class TestPlatform {
  readonly url: string;

  constructor(url: string) {
    this.url = url;
  }

  async steer(path: string, body: unknown = {}): Promise<unknown> {
    const answer = await fetch(`${this.url}/steering/${path}`, {
      method: 'POST',
      body: JSON.stringify(body),
    });
    if (!answer.ok) throw new Error(`Steering ${path}: ${answer.status} ${await answer.text()}`);
    return answer.json();
  }
}

interface WorkerFixtures {
  readonly edition: EditionCode;
  readonly platform: TestPlatform;
}

export const test = base.extend<{ fresh: void }, WorkerFixtures>({
  edition: ['korrs', { scope: 'worker', option: true }],
  platform: [
    async ({ edition }, use) => {
      const port = await freePort();
      const platform = new TestPlatform(`http://localhost:${port}`);
      const args = ['platform/main.ts', '--port', String(port), '--edition', edition];
      const child = spawn('node', args, { stdio: ['ignore', 'ignore', 'inherit'] });
      try {
        await answering(platform.url, child);
        await use(platform);
      } finally {
        child.kill();
      }
    },
    // The first test keeps its own time for itself.
    { scope: 'worker', timeout: 2 * START_PATIENCE },
  ],
  baseURL: ({ platform }, use) => use(platform.url),
  fresh: [({ platform }, use) => platform.steer('reset').then(() => use()), { auto: true }],
});

export { expect };

/** Waits until one client, and it alone, hears what is pushed to that user; visitors are "anonymous". */
export async function listening(platform: TestPlatform, username: string): Promise<void> {
  const exchange = username === 'anonymous' ? 'VUDO_ALL' : 'VUDO_LIVE_USER';
  const destination = expect.stringContaining(`/${exchange}/`);
  const subscriptions = expect.arrayContaining([expect.objectContaining({ destination })]);
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username }, subscriptions }]);
}

async function answering(url: string, child: ChildProcess): Promise<void> {
  const end = Date.now() + START_PATIENCE;
  while (Date.now() < end && child.exitCode === null) {
    const answer = await fetch(`${url}/properties`).catch(() => null);
    if (answer?.ok) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  throw new Error('The platform does not start');
}
