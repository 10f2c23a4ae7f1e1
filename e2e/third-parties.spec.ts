import type { Page, Route } from '@playwright/test';
import { createSession, logIn, logOut, openLogin } from './account.ts';
import { homeOdd, openSlip, openTopMatches, payIn } from './bet-slip-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

/** This edition has stand-ins for all third parties. They record what they are sent. */
test.use({ edition: 'korba', showcase: true });

type ReceivedCalls = unknown[][];

const receivedCalls = (page: Page): Promise<ReceivedCalls> =>
  page.evaluate(() => (window as unknown as { receivedCalls?: ReceivedCalls }).receivedCalls ?? []);
const consent = (page: Page, isGiven: boolean) =>
  page.addInitScript((record) => localStorage.setItem('consent', JSON.stringify(record)), {
    consent: isGiven,
    expiration: '2100-01-01',
  });
const firstOdd = (page: Page) => page.locator('.odd-btn').first();

async function openWithSession(page: Page, platform: TestPlatform): Promise<string[]> {
  const { token, rtkn, utkn, cstamp } = await createSession(platform, 'ana');
  await page.goto(`/?token=${token}&utkn=${utkn}`);
  return [token, rtkn, utkn, cstamp];
}

test('loads no third party before the first matches are visible', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/live/events', delay: 2000 });
  const first = page.waitForRequest((request) => request.url().includes('/external/'));
  await page.goto('/', { waitUntil: 'commit' });
  await Promise.race([first, firstOdd(page).waitFor()]);
  expect(await firstOdd(page).isVisible()).toBe(true);
  await first;
});

test.describe('third parties that need consent', () => {
  const callWithConsent = ['_oktrk', 'create', '8000'];

  test('load when the visitor agrees, and immediately on the next visit', async ({ page }) => {
    await page.goto('/');
    await expect.poll(() => receivedCalls(page)).toContainEqual(['fbq', 'track', 'PageView']);
    expect(await receivedCalls(page)).not.toContainEqual(callWithConsent);
    await page.getByRole('button', { name: 'Prihvatam' }).click();
    await expect.poll(() => receivedCalls(page)).toContainEqual(callWithConsent);
    await page.reload();
    await expect.poll(() => receivedCalls(page)).toContainEqual(callWithConsent);
    const views = (await receivedCalls(page)).filter(([to, what]) => to === 'fbq' && what === 'track');
    expect(views).toHaveLength(1);
  });

  test('do not load if the visitor refuses, and the cookies are deleted', async ({
    page,
    context,
    platform,
  }) => {
    await context.addCookies([{ name: 'visitor', value: '1', url: platform.url }]);
    await consent(page, false);
    await page.goto('/');
    await expect.poll(async () => (await context.cookies()).map(({ name }) => name)).not.toContain('visitor');
    await expect.poll(() => receivedCalls(page)).toContainEqual(['fbq', 'track', 'PageView']);
    expect(await receivedCalls(page)).not.toContainEqual(callWithConsent);
  });
});

test('passes on a username that contains HTML unchanged, and does not execute it', async ({
  page,
  platform,
}) => {
  const username = `"'</script><script>window.harmed = true</script>\\`;
  await page.route('**/iUserInfo.json*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), username } });
  });
  await openWithSession(page, platform);
  await expect
    .poll(async () => (await receivedCalls(page)).filter(([to, what]) => to === 'ineum' && what === 'user'))
    .toContainEqual(['ineum', 'user', expect.any(String), username, null]);
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false);
});

test('sends no session token to third parties', async ({ page, platform }) => {
  const requests: string[] = [];
  page.on('request', async (request) => {
    if (!request.url().includes('/external/')) return;
    requests.push(request.url(), JSON.stringify(request.headers()), request.postData() ?? '');
  });
  await consent(page, true);
  const tokens = await openWithSession(page, platform);
  await expect.poll(() => receivedCalls(page)).toContainEqual(['sid', expect.stringMatching(/^crm-/)]);
  await expect.poll(() => receivedCalls(page)).toContainEqual(['_oktrk', 'create', '8000']);

  await page.evaluate(([token]) => {
    const link = document.body.appendChild(document.createElement('a'));
    link.href = `https://casino.example/?v=2&sessionId=${token}`;
    link.onclick = (event) => event.preventDefault();
    link.click();
  }, tokens);
  const target_path = 'https://casino.example/?v=2';
  const click = ['dataLayer', { event: 'outbound_link_click', category: 'general', target_path }];
  await expect.poll(() => receivedCalls(page)).toContainEqual(click);

  const everything = [...requests, JSON.stringify(await receivedCalls(page))].join('\n');
  for (const token of tokens) expect(everything).not.toContain(token);
});

test('tells third parties when a user logs in and logs out', async ({ page }) => {
  await consent(page, true);
  await page.goto('/');
  await expect
    .poll(() => receivedCalls(page))
    .toContainEqual(['ineum', 'user', 'anonymous', 'anonymous', null]);
  await openLogin(page);
  await logIn(page, 'ana');

  const uuid = '00000000-0000-4000-8000-000000000001';
  const login = { event: 'track.user.login', payload: { action: 'complete', userId: uuid } };
  for (const what of [
    ['ineum', 'user', uuid, 'ana', null],
    ['dataLayer', { event: 'login', category: 'email', user_id: uuid }],
    ['srtmCommands', login],
    ['sid', `crm-${uuid}`],
    ['new FastTrackLoader'],
  ])
    await expect.poll(() => receivedCalls(page)).toContainEqual(what);
  await logOut(page);
  await expect.poll(() => receivedCalls(page)).toContainEqual(['FasttrackCrm.logout']);
});

test('tracks a tip from the offer to the slip and the paid ticket', async ({ page, platform }) => {
  const events = async () =>
    (await receivedCalls(page)).flatMap(([to, what]) =>
      to === 'dataLayer' ? [(what as { event: string }).event] : [],
    );
  await openTopMatches(page, platform);
  // The analytics load after the first screen.
  await expect.poll(events).toContain('view_item_list');
  await homeOdd(page, 4).click();
  await openSlip(page);
  await payIn(page);
  await expect.poll(events).toEqual(expect.arrayContaining(['add_to_cart', 'purchase']));
});

/**
 * Simulated in the browser. If the local platform did not respond, it would block the browser's connections to
 * it, which a real third party does not.
 */
const FAILURES: Record<string, (route: Route) => Promise<unknown>> = {
  'return an error': (route) => route.fulfill({ status: 500 }),
  'cannot be reached': (route) => route.abort(),
  'never respond': () => new Promise(() => undefined),
};
for (const [how, answer] of Object.entries(FAILURES)) {
  test(`keeps working if third parties ${how}`, async ({ page, platform }) => {
    await page.route('**/external/**', answer);
    const requested = page.waitForRequest((request) => request.url().includes('/external/'));
    await page.goto('/', { waitUntil: 'commit' });
    await requested;
    await page.getByRole('button', { name: 'Prihvatam' }).click();
    await expect(page.locator('#cookies-modal')).toBeHidden();
    await expect(firstOdd(page)).toBeVisible();
    await expect.poll(() => platform.steer('push/connections')).toMatchObject([{}]);
    await page.setViewportSize({ width: 1600, height: 900 });
    await page.locator('qz-footer select').selectOption('en');
    await expect(page).toHaveURL('/en/home');
    expect(await receivedCalls(page)).toEqual([]);
  });
}

test.describe("the operator's skin", () => {
  for (const [colorScheme, width, sheet, accent] of [
    ['light', 390, 'kor-light-mobile', '#ffcf3f'],
    ['dark', 390, 'kor-dark-mobile', '#ffd966'],
    ['light', 1600, 'kor-light-desk', '#ffcf3f'],
    ['dark', 1600, 'kor-dark-desk', '#ffd966'],
  ] as const) {
    test(`is applied in ${colorScheme} mode at ${width} pixels`, async ({ page }) => {
      await page.emulateMedia({ colorScheme });
      await page.setViewportSize({ width, height: 844 });
      await page.goto('/');
      await expect(page.locator('link.operator-skin')).toHaveAttribute('id', sheet);
      await expect(page.locator('body')).toHaveCSS('--qz-accent', accent);
      await expect(page.locator('body')).toHaveClass(new RegExp(`kor-${colorScheme}`));
    });
  }

  test('changes when the window changes from phone to desktop', async ({ page }) => {
    const sheets = () => page.locator('link.operator-skin').evaluateAll((links) => links.map(({ id }) => id));
    await page.goto('/');
    await expect.poll(sheets).toEqual(['kor-light-mobile']);
    await page.setViewportSize({ width: 1600, height: 900 });
    await expect.poll(sheets).toEqual(['kor-light-desk']);
  });
});
