import type { Page } from '@playwright/test';
import { createSession, logInWithoutForm, logOut, openPageAs } from './account.ts';
import { alertOf, homeOdd, openSlip, openTopMatches, payIn } from './bet-slip-helpers.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

/** Logs in like another site of the operator does: with the session's tokens in the URL. */
async function openWithSession(page: Page, platform: TestPlatform): Promise<void> {
  const { token, utkn } = await createSession(platform, 'ana', false);
  await page.goto(`/?token=${token}&utkn=${utkn}`);
  await expect(page).toHaveURL('/sr/pocetna');
}

const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(`korvan/${name}`) ?? 'null'), key);

/** Makes the client send a request. Its response tells the client if its session has changed. */
const triggerRequest = (platform: TestPlatform) =>
  platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });

test('keeps a session that was passed in the URL, and removes it from there', async ({ page, platform }) => {
  await openWithSession(page, platform);
  expect(page.url()).not.toContain('token');
  expect(await stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
  await page.reload();
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
});

test('uses a renewed session, and opens the home page without the user if the session is lost', async ({
  page,
  platform,
}) => {
  await openWithSession(page, platform);
  const first = await stored(page, 'auth-token');
  await waitForSubscription(platform, 'ana');

  await platform.steer('sessions/ana/renew');
  await triggerRequest(platform);
  await expect.poll(() => stored(page, 'auth-token')).not.toBe(first);
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });

  await page.goto('/sr/rezultati');
  await waitForSubscription(platform, 'ana');
  await platform.steer('sessions/ana/expire');
  await triggerRequest(platform);
  await expect(page).toHaveURL('/sr/pocetna');
  await expect.poll(() => stored(page, 'auth-token')).toBeNull();
  await expect.poll(() => stored(page, 'iuser-info')).toBeNull();
  await waitForSubscription(platform, 'anonymous');
});

test("reconnects as a guest and reloads the user's parameters on logout", async ({ page, platform }) => {
  await openWithSession(page, platform);
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username: 'ana' } }]);
  const requested = page.waitForRequest((request) => request.url().includes('/parametersData.json'));
  await logOut(page);
  await requested;
  await expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject([{ connect: { username: 'anonymous' } }]);
});

test('shows the right balance if it changes before the push connection is open', async ({
  page,
  platform,
}) => {
  let connect = () => {};
  const isReady = new Promise<void>((resolve) => (connect = resolve));
  await page.routeWebSocket(/\/ws3\//, async (socket) => {
    await isReady;
    socket.connectToServer();
  });
  await openWithSession(page, platform);
  await expect(page.getByText('12.500,00').last()).toBeVisible();
  await platform.steer('accounts/ana/money', { balance: 1 });
  connect();
  await expect(page.getByText('12.501,00').last()).toBeVisible();
});

test('restores a remembered session that was lost, and stays on the same page', async ({
  page,
  platform,
}) => {
  await page.goto('/manifest.webmanifest');
  const { 'auth-token': token } = await logInWithoutForm(page, platform, 'ana');
  await platform.steer('sessions/ana/expire');
  // The first response during the start says that the session is lost. The one that restores it arrives when the
  // page is already visible.
  await platform.steer('faults', { path: '/iUserInfo.json', times: 1 });
  await platform.steer('faults', { path: '/iUserInfo.json', times: 1, delay: 1500 });
  await page.goto('/sr/rezultati');
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
  expect(await stored(page, 'auth-token')).not.toBe(token);
  await expect(page.getByText('12.500,00').last()).toBeVisible();
  await expect(page).toHaveURL('/sr/rezultati');

  await page.reload();
  await waitForSubscription(platform, 'ana');
});

test("loads the user's parameters if a remembered session is restored during the start", async ({
  page,
  platform,
}) => {
  await page.goto('/manifest.webmanifest');
  await logInWithoutForm(page, platform, 'ana');
  await platform.steer('sessions/ana/expire');
  let lastToken: string | undefined;
  page.on('request', (request) => {
    if (request.url().includes('/parametersData.json')) lastToken = request.headers()['x-auth-token'];
  });
  await page.goto('/sr/rezultati');
  await waitForSubscription(platform, 'ana');
  expect(lastToken).toBe(await stored(page, 'auth-token'));
});

test('restores a remembered session if it expires before the user opens their tickets', async ({
  page,
  platform,
}) => {
  await page.goto('/manifest.webmanifest');
  const { 'auth-token': token } = await logInWithoutForm(page, platform, 'ana');
  await page.goto('/sr/profil');
  await waitForSubscription(platform, 'ana');
  // No other request may notice the expired session first, because that would leave this page.
  await page.route(
    '**/ticketsHistory.json*',
    async (route) => {
      await platform.steer('sessions/ana/expire');
      await route.continue();
    },
    { times: 1 },
  );
  await page.getByRole('link', { name: 'Odigrani tiketi' }).click();
  await expect(page).toHaveURL('/sr/pocetna');
  await expect.poll(async () => [null, token].includes(await stored(page, 'auth-token'))).toBe(false);
  await expect(page.getByText('12.500,00').last()).toBeVisible();
});

test('removes a user who has logged out in another tab when the language changes', async ({
  page,
  platform,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await openWithSession(page, platform);
  const money = page.getByText('12.500,00');
  await expect(money.last()).toBeVisible();
  await page.evaluate(() => {
    for (const key of ['auth-token', 'rtkn', 'utkn', 'iuser-info'])
      localStorage.setItem(`korvan/${key}`, 'null');
  });
  await page.locator('qz-footer select').selectOption('en');
  await expect(page).toHaveURL(/\/en\/home/);
  await expect(money).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'My account' })).toHaveCount(0);
});

test('logs in with an external token, and removes it from the URL', async ({ page, platform }) => {
  await openPageAs(page, platform, 'ana', '/sr/rezultati');
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
  expect(page.url()).not.toContain('extkn');
});

test('keeps a player from a partner logged in when the language changes', async ({ page, platform }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  const { token } = (await platform.steer('sessions/ana/hand-over')) as { readonly token: string };
  const partner = `playMode=real&token=${token}&languageCode=sr&currency=EUR&platform=desk&version=2`;
  await page.goto(`/?${partner}`);
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ username: 'ana' });
  const session = await stored(page, 'auth-token');
  await page.locator('qz-footer select').selectOption('en');
  await expect(page).toHaveURL(/\/en\/home/);
  await waitForSubscription(platform, 'ana');
  expect(await stored(page, 'auth-token')).toBe(session);
});

test('shows the site in a browser that blocks storage', async ({ page }) => {
  await page.addInitScript(() => {
    for (const name of ['localStorage', 'sessionStorage']) {
      const get = () => {
        throw new DOMException('Access is denied', 'SecurityError');
      };
      Object.defineProperty(window, name, { get, configurable: true });
    }
  });
  await page.goto('/');
  await expect(page).toHaveURL('/sr/pocetna');
  await expect(page.locator('#main-content')).toBeVisible();
});

test('stops waiting for a cash-out if the session expires', async ({ page, platform }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await openTopMatches(page, platform);
  await homeOdd(page, 7).click();
  await openSlip(page);
  await payIn(page);
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await page.goto('/en/results');
  await page.locator('qz-notification-bell').last().getByRole('button').click();
  await page.locator('qz-notifications-modal').getByRole('listitem').first().getByRole('button').click();
  await page.locator('qz-played-ticket-modal').getByRole('button', { name: 'Cash out' }).click();
  // The session expires when the request is sent. If it expired earlier, the ticket would be closed with it.
  await page.route('**/submitPrePayoutRequest.json*', async (route) => {
    await platform.steer('sessions/ana/expire');
    await route.continue();
  });
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(alertOf(page)).toContainText('was not confirmed');
  await expect(page.locator('qz-played-ticket-modal')).toHaveCount(0);
  await expect(page.locator('ion-loading')).toHaveCount(0);
});
