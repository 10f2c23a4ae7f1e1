import { expect, test } from './platform-fixture.ts';

const connected = { connect: { username: 'anonymous' } };

test.beforeEach(async ({ page, platform }) => {
  await page.goto('/');
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([connected]);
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

test('a dropped connection comes back, and everything that may have changed is read again', async ({
  page,
  platform,
}) => {
  const asked = page.waitForRequest((request) => request.url().includes('/parametersData.json'));
  await platform.steer('push/drop');
  await asked;
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([connected]);
});

test('broken frames disturb nothing', async ({ page, platform }) => {
  for (const what of ['body', 'frame', 'transport']) await platform.steer(`push/broken/${what}`);
  const asked = page.waitForRequest((request) => request.url().includes('/iParameters.json'));
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([connected]);
  await platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });
  await asked;
});
