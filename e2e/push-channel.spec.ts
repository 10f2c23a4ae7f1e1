import type { Page } from '@playwright/test';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

interface Connection {
  readonly subscriptions: readonly unknown[];
}

const connections = (platform: TestPlatform) => platform.steer('push/connections') as Promise<Connection[]>;

/** Opens the app and waits until its push channel alone is subscribed. */
async function open(page: Page, platform: TestPlatform): Promise<void> {
  await page.goto('/');
  const subscribed = async () =>
    (await connections(platform)).map(({ subscriptions }) => !!subscriptions.length);
  await expect.poll(subscribed).toEqual([true]);
}

function asked(page: Page, address: string): Promise<unknown> {
  return page.waitForResponse((response) => response.url().includes(address));
}

test('a push command reloads what it names, and only that', async ({ page, platform }) => {
  await open(page, platform);
  const seen: string[] = [];
  page.on('request', (request) => seen.push(new URL(request.url()).pathname));
  const reloaded = asked(page, '/iParameters.json');
  await platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });
  await reloaded;
  const providers = asked(page, '/getEnabledProviders.json');
  await platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_PROVIDERS' });
  await providers;
  expect(seen).not.toContain('/vudo/parametersData.json');
});

for (const [how, path, body] of [
  ['is dropped', 'push/drop', {}],
  ['fails', 'push/fail', {}],
  ['sends nonsense', 'push/broken/transport', {}],
] as const) {
  test(`the channel comes back when the broker ${how}, and the app catches up`, async ({
    page,
    platform,
  }) => {
    await open(page, platform);
    const caughtUp = Promise.all(
      ['/parametersData.json', '/iParameters.json', '/iUserAccount.json'].map((address) =>
        asked(page, address),
      ),
    );
    await platform.steer(path, body);
    await caughtUp;
    expect(await connections(platform)).toHaveLength(1);
  });
}
