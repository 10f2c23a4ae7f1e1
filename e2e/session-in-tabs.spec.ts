import type { BrowserContext, Page } from '@playwright/test';
import { acceptCookies, logInWithoutForm, logOut, switchUserSlowly } from './account.ts';
import { acceptChanges, fetchRecords, homeOdd, playButton } from './bet-slip-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

const account = (page: Page) => page.getByRole('button', { name: 'My account' });
const money = (page: Page, amount: string) => page.locator('qz-nav-top-desktop').getByText(amount).last();
const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(`korvan/${name}`) ?? 'null'), key);

/** A file of the site that does not start the client. */
const NO_CLIENT = '/manifest.webmanifest';

/** Opens two tabs where Ana is logged in with "remember me". Both receive push messages. */
async function twoTabs(context: BrowserContext, platform: TestPlatform, path = '/en/home') {
  const tabs = [await context.newPage(), await context.newPage()] as const;
  await tabs[0].goto(NO_CLIENT);
  await logInWithoutForm(tabs[0], platform, 'ana');
  for (const tab of tabs) {
    await tab.goto(path);
    await expect(account(tab)).toBeVisible();
  }
  await expectConnected(platform, 'ana', 'ana');
  return tabs;
}

/** Opens two tabs. The first one has a bet on its slip, ready to be paid in. */
async function twoTabsWithBet(context: BrowserContext, platform: TestPlatform) {
  const tabs = await twoTabs(context, platform, '/en/sport-betting/top-matches');
  await acceptCookies(tabs[0]);
  await homeOdd(tabs[0], 4).click();
  await acceptChanges(tabs[0]);
  return tabs;
}

const expectConnected = (platform: TestPlatform, ...usernames: string[]) =>
  expect
    .poll(() => platform.steer('push/connections'))
    .toMatchObject(usernames.map((username) => ({ connect: { username } })));

/** Makes every tab send a request. Its response tells the tab if its session has changed. */
const triggerRequests = (platform: TestPlatform) =>
  platform.steer('push/publish', { exchange: 'VUDO_ALL', command: 'RELOAD_IPARAMS' });

test('restores a remembered session in two tabs that lose it at the same time', async ({
  context,
  platform,
}) => {
  const tabs = await twoTabs(context, platform);
  for (let times = 0; times < 3; times++) {
    const lost = await stored(tabs[0], 'auth-token');
    await platform.steer('sessions/ana/expire');
    await triggerRequests(platform);
    await expect.poll(() => stored(tabs[0], 'auth-token')).not.toBe(lost);
    await expectConnected(platform, 'ana', 'ana');
    expect(await stored(tabs[0], 'auth-token')).not.toBeNull();
    for (const tab of tabs) await expect(money(tab, '12.500,00')).toBeVisible();
  }
});

test("removes a user's tickets from every tab when another user logs in", async ({ context, platform }) => {
  await platform.steer('tickets/first');
  const [tab, other] = await twoTabs(context, platform, '/en/profile-played-tickets');
  await tab.getByRole('button', { name: '30 days' }).click();
  const tickets = tab.locator('qz-played-tickets-accordion-list article');
  await expect(tickets).toHaveCount(20);

  await logInWithoutForm(other, platform, 'boris');
  await expect(money(tab, '320,50')).toBeVisible();
  await expect(tickets).toHaveCount(0);
  await expect(tab).toHaveURL('/en/home');
});

for (const [open, operator] of [
  ['qz-ticket-auth', { action: 'change', stake: 50 }],
  ['ion-loading', { action: 'none' }],
] as const) {
  test(`closes ${open} of a ticket when another user logs in`, async ({ context, platform }) => {
    const [tab, other] = await twoTabsWithBet(context, platform);
    await platform.steer('tickets/next', { operator });
    await playButton(tab).click();
    await expect(tab.locator(open)).toBeVisible();
    await logInWithoutForm(other, platform, 'boris');
    await expect(money(tab, '320,50')).toBeVisible();
    await expect(tab.locator(open)).toHaveCount(0);
  });
}

test('does not pay in the bet of the previous user after another one has logged in', async ({
  context,
  platform,
}) => {
  const [tab] = await twoTabsWithBet(context, platform);
  const showNewUser = await switchUserSlowly(tab, platform, 'boris');
  await playButton(tab).click();
  showNewUser();
  await expect(money(tab, '320,50')).toBeVisible();
  await expect(playButton(tab)).toBeEnabled();
  expect((await fetchRecords(platform)).tickets).toEqual([]);
});

test("does not accept the operator's changes for the previous user after another one has logged in", async ({
  context,
  platform,
}) => {
  const [tab] = await twoTabsWithBet(context, platform);
  await platform.steer('tickets/next', { operator: { action: 'change', stake: 50 } });
  await playButton(tab).click();
  const accept = tab.locator('qz-ticket-auth').getByRole('button', { name: 'Accept' });
  await expect(accept).toBeVisible();
  let isSent = false;
  tab.on('request', (request) => (isSent ||= request.url().includes('acceptOrReject')));
  const showNewUser = await switchUserSlowly(tab, platform, 'boris');
  await accept.click();
  showNewUser();
  await expect(money(tab, '320,50')).toBeVisible();
  await expect(tab.locator('ion-modal, ion-alert, ion-loading')).toHaveCount(0);
  expect(isSent).toBe(false);
});

test('ends the session in every tab on logout, even if the platform does not respond', async ({
  context,
  platform,
}) => {
  const [tab, other] = await twoTabs(context, platform);
  await platform.steer('faults', { path: '/logout.html', how: 'hang' });
  await logOut(tab);
  await expect.poll(() => stored(tab, 'auth-token')).toBeNull();
  await tab.close();
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
  await other.reload();
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('does not overwrite a new login in another tab when a lost session is restored late', async ({
  context,
  platform,
}) => {
  const [tab, other] = await twoTabs(context, platform);
  await other.goto(NO_CLIENT);
  await platform.steer('sessions/ana/expire');
  // The first response says that the session is lost, the second one restores it.
  await platform.steer('faults', { path: '/iUserInfo.json', times: 1 });
  await platform.steer('faults', { path: '/iUserInfo.json', times: 1, delay: 5000 });
  const requested = tab.waitForRequest(
    (request) => request.url().includes('/iUserInfo.json') && !request.headers()['x-auth-token'],
  );
  await tab.reload();
  const restoringRequest = await requested;
  const tokens = await logInWithoutForm(other, platform, 'boris');
  expect(await (await restoringRequest.response())?.headerValue('auth-token')).toBeTruthy();
  await expect(money(tab, '320,50')).toBeVisible();
  expect(await stored(tab, 'auth-token')).toBe(tokens['auth-token']);
});

test('applies a login from another tab even while this one is still starting', async ({
  context,
  platform,
}) => {
  const [tab, other] = await twoTabs(context, platform);
  await other.goto(NO_CLIENT);
  await platform.steer('faults', { path: '/parametersData.json', times: 1, delay: 2000 });
  const startRequest = tab.waitForRequest((request) => request.url().includes('/parametersData.json'));
  await tab.reload({ waitUntil: 'commit' });
  await startRequest;
  await logInWithoutForm(other, platform, 'boris');
  await expect(money(tab, '320,50')).toBeVisible();
});
