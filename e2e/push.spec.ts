import { expect, waitForSubscription, test } from './platform-fixture.ts';

test.beforeEach(async ({ page, platform }) => {
  await page.goto('/');
  await waitForSubscription(platform, 'anonymous');
});

for (const [command, address] of [
  ['RELOAD_IPARAMS', '/vudo/iParameters.json'],
  ['RELOAD_PROVIDERS', '/vudo/getEnabledProviders.json'],
] as const) {
  test(`requests ${address} again after the command ${command}`, async ({ page, platform }) => {
    const requested = page.waitForRequest((request) => request.url().includes(address));
    await platform.steer('push/publish', { exchange: 'VUDO_ALL', command });
    await requested;
  });
}

for (const [how, path] of [
  ['drops the connection', 'push/drop'],
  ['reports an error', 'push/fail'],
  ['sends a broken frame, which may have contained a message', 'push/broken/transport'],
] as const) {
  test(`reconnects and reloads its data if the broker ${how}`, async ({ page, platform }) => {
    const requests = ['/parametersData.json', '/iParameters.json', '/iUserAccount.json'].map((address) =>
      page.waitForRequest((request) => request.url().includes(address)),
    );
    await platform.steer(path);
    await Promise.all(requests);
    await waitForSubscription(platform, 'anonymous');
  });
}

test('ignores a message that cannot be parsed', async ({ page, platform }) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  await platform.steer('push/broken/body');
  const requested = page.waitForRequest((request) => request.url().includes('/iParameters.json'));
  await platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });
  await requested;
  // After a reconnect, the client would have requested these first.
  expect(requests).not.toContain('/vudo/parametersData.json');
});
