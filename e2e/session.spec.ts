import type { Page } from '@playwright/test';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

interface Tokens {
  readonly token: string;
  readonly utkn: string;
}

/** Logs in as another site of the operator does: with the session's tokens in the page address. */
async function arriveLoggedIn(page: Page, platform: TestPlatform): Promise<void> {
  const body = new URLSearchParams({ j_username: 'ana', j_password: 'korvan123', remember_me: 'false' });
  const answer = await fetch(`${platform.url}/vudo/loginProcess`, { method: 'POST', body });
  const { token, utkn } = (await answer.json()) as Tokens;
  await page.goto(`/?token=${token}&utkn=${utkn}`);
  await expect(page).toHaveURL('/sr/pocetna');
}

const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(`korvan/${name}`) ?? 'null'), key);

/** Any push command makes the client ask the platform for something, and so hear of its session. */
const askSomething = (platform: TestPlatform) =>
  platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });

test('a session handed over in the address is kept and leaves the address bar', async ({
  page,
  platform,
}) => {
  await arriveLoggedIn(page, platform);
  expect(page.url()).not.toContain('token');
  expect(await stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
  await page.reload();
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
});

test('a renewed session replaces the old one, and a lost one ends at home without its user', async ({
  page,
  platform,
}) => {
  await arriveLoggedIn(page, platform);
  const first = await stored(page, 'auth-token');
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username: 'ana' } }]);

  await platform.steer('sessions/ana/renew');
  await askSomething(platform);
  await expect.poll(() => stored(page, 'auth-token')).not.toBe(first);
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });

  await page.goto('/sr/rezultati');
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username: 'ana' } }]);
  await platform.steer('sessions/ana/expire');
  await askSomething(platform);
  await expect(page).toHaveURL('/sr/pocetna');
  await expect.poll(() => stored(page, 'auth-token')).toBeNull();
  await expect.poll(() => stored(page, 'iuser-info')).toBeNull();
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username: 'anonymous' } }]);
});
