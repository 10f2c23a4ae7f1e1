import { expect, listening, test } from './platform-fixture.ts';

test.beforeEach(async ({ page, platform }) => {
  await page.goto('/');
  await listening(platform, 'anonymous');
});

for (const [command, address] of [
  ['RELOAD_IPARAMS', '/vudo/iParameters.json'],
  ['RELOAD_PROVIDERS', '/vudo/getEnabledProviders.json'],
] as const) {
  test(`the command ${command} asks for ${address} again`, async ({ page, platform }) => {
    const asked = page.waitForRequest((request) => request.url().includes(address));
    await platform.steer('push/publish', { exchange: 'VUDO_ALL', command });
    await asked;
  });
}

for (const [how, path] of [
  ['is dropped', 'push/drop'],
  ['reports an error', 'push/fail'],
  ['sends a broken frame, which may have swallowed a message', 'push/broken/transport'],
] as const) {
  test(`the channel comes back when the broker ${how}, and the app catches up`, async ({
    page,
    platform,
  }) => {
    const asked = ['/parametersData.json', '/iParameters.json', '/iUserAccount.json'].map((address) =>
      page.waitForRequest((request) => request.url().includes(address)),
    );
    await platform.steer(path);
    await Promise.all(asked);
    await listening(platform, 'anonymous');
  });
}

test('a message that cannot be read disturbs nothing', async ({ page, platform }) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  await platform.steer('push/broken/body');
  const asked = page.waitForRequest((request) => request.url().includes('/iParameters.json'));
  await platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });
  await asked;
  // A channel that had come back would have read these first.
  expect(requests).not.toContain('/vudo/parametersData.json');
});
