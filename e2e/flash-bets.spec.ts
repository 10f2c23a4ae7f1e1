import type { Page } from '@playwright/test';
import { openSlip, slip } from './bet-slip-helpers.ts';
import { type RunningMatch, odds, openMatch, prepareRunningMatch } from './live-match-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

/** Enables the flash bets partner. */
test.use({ showcase: true });

const widget = (page: Page) => page.locator('app-kero');
const picture = (page: Page) => widget(page).locator('#streamContainer');
const entry = (page: Page) => page.locator('qz-flash-bets-entry button');
const injectFault = (platform: TestPlatform, path: string, how: object) =>
  platform.steer('faults', { path: `/external/${path}`, ...how });

/** Returns a match that the partner offers, with a stream from the vendor that has its own player. */
async function flashMatch(platform: TestPlatform): Promise<RunningMatch> {
  const response = await fetch(`${platform.url}/external/flash-bets/events.json`);
  const { live } = (await response.json()) as { live: { soccer: { home: string }[] } };
  const offered = new Set(live.soccer.map(({ home }) => home));
  const media = (number: string) => ({ ss: 'SP', spi: `sp${number}` });
  return prepareRunningMatch(platform, media, ({ home }) => offered.has(home));
}

test('opens flash bets from the live list, and shows each match that the user chooses', async ({
  page,
  platform,
}) => {
  await openMatch(page, platform, await flashMatch(platform));
  await page.goto('/en/live-betting');
  await page.getByRole('button', { name: 'flashbets' }).click();
  await expect(page).toHaveURL('/en/kero-sports');
  await expect(widget(page).getByRole('button', { name: 'Close the picture' })).toBeInViewport({ ratio: 1 });
  const games = widget(page).locator('nav button');
  await games.nth(1).click();
  await expect(widget(page).locator('h2')).toHaveText((await games.nth(1).textContent())!);
  await expect(picture(page).locator('> *')).toHaveCount(1);
  await widget(page).getByRole('button', { name: 'Close the picture' }).click();
  await expect(picture(page)).toBeEmpty();
});

test('opens the flash bets of a match, and stops their video when the user leaves', async ({
  page,
  platform,
}) => {
  const match = await flashMatch(platform);
  await openMatch(page, platform, match);
  await entry(page).click();
  await expect(page).toHaveURL(`/en/kero-sports/${match.code}`);
  await expect(widget(page).locator('h2')).toContainText(match.home);
  await expect(picture(page).getByRole('img', { name: match.home })).toBeVisible();
  await page.goBack();
  await expect(odds(page).first()).toBeVisible();
  await expect(page.locator('canvas')).toHaveCount(0);
  await page.goForward();
  await expect(picture(page).getByRole('img', { name: match.home })).toBeVisible();
});

test('does not move the markets when the link to the flash bets appears late', async ({ page, platform }) => {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/flash-bets/events.json', async (route) => {
    await released;
    await route.continue();
  });
  await openMatch(page, platform, await flashMatch(platform));
  await expect(page.locator('canvas')).toBeVisible();
  const top = async () => (await page.locator('qz-live-bets-special').boundingBox())!.y;
  const before = await top();
  release();
  await expect(entry(page)).toBeVisible();
  expect(await top()).toBe(before);
});

test('asks a guest to log in', async ({ page }) => {
  await page.goto('/en/kero-sports');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL('/en/login');
  await expect(widget(page)).toHaveCount(0);
});

test.describe('on the desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('shows the widget on the match page in place of the stream', async ({ page, platform }) => {
    const match = await flashMatch(platform);
    await openMatch(page, platform, match);
    const media = page.locator('qz-live-match-media');
    const stream = page.locator('qz-stats-perform-stream').getByRole('img', { name: match.home });
    await expect(stream).toBeVisible();
    await media.getByRole('button', { name: 'Flash bets' }).click();
    await expect(picture(page).getByRole('img', { name: match.home })).toBeVisible();
    await expect(stream).toHaveCount(0);
    for (const name of ['Stream', 'Flash bets']) {
      await media.getByRole('button', { name }).click();
      await expect(widget(page)).toHaveCount(0);
      await expect(stream).toBeVisible();
      await media.getByRole('button', { name: 'Flash bets' }).click();
      await expect(stream).toHaveCount(0);
    }
  });
});

const MALICIOUS_HTML = '<img src=x onerror="window.harmed = true">';
const FAULTS: Record<string, object> = {
  'returns an error': { status: 500 },
  'does not respond': { how: 'hang' },
  'returns malicious data': {
    status: 200,
    body: {
      live: { soccer: [{ game_id: MALICIOUS_HTML, home: MALICIOUS_HTML, away: 7 }, null] },
      title: MALICIOUS_HTML,
    },
  },
};
for (const [how, failure] of Object.entries(FAULTS)) {
  test(`keeps the rest of the client working if the partner ${how}`, async ({ page, platform }) => {
    const match = await flashMatch(platform);
    await openMatch(page, platform, match);
    await expect(entry(page)).toBeVisible();
    for (const path of ['flash-bets/events.json', 'stats-perform/picture.json']) {
      await injectFault(platform, path, failure);
    }
    await entry(page).click();
    await expect(widget(page)).toBeVisible();
    await page.goBack();
    await odds(page).first().click();
    await openSlip(page);
    await expect(slip(page).locator('qz-ticket-match')).toHaveCount(1);
    expect(await page.evaluate(() => 'harmed' in window)).toBe(false);
  });
}

test('shows that the widget failed to load, and loads it on retry', async ({ page, platform }) => {
  await page.route('**/flash-bets/widget.js', (route) => route.abort());
  await openMatch(page, platform, await flashMatch(platform));
  await entry(page).click();
  await expect(page.getByText('Flash bets cannot be opened')).toBeVisible({ timeout: 20_000 });
  await page.unroute('**/flash-bets/widget.js');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(widget(page)).toBeVisible();
});

test("loads only the allowed player script on the page for the app's streams", async ({ page }) => {
  const loaded: string[] = [];
  page.on('request', (request) => loaded.push(new URL(request.url()).pathname));
  const open = (script: string) =>
    page.goto(
      `/assets/external/stats-perform-native.html?fixtureId=f1&scriptUrl=${encodeURIComponent(script)}`,
    );
  await open('/external/stats-perform/player.js');
  await expect(page.locator('#app canvas')).toBeVisible();

  loaded.length = 0;
  await open('/external/stats-perform/player.js?other');
  await expect.poll(() => loaded).toContain('/properties');
  await page.waitForLoadState('networkidle');
  expect(loaded).not.toContain('/external/stats-perform/player.js');
  await expect(page.locator('#app')).toBeEmpty();
});
