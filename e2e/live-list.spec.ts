import type { Page } from '@playwright/test';
import { acceptCookies } from './account.ts';
import { type RunningMatch, prepareRunningMatch } from './live-match-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const list = (page: Page) => page.locator('qz-live-offer-page:not(.ion-page-hidden)');
const rows = (page: Page) => list(page).locator('qz-live-match');
const star = (page: Page) => list(page).getByRole('button', { name: 'Favourites only' });

async function openList(page: Page, platform: TestPlatform, sport = '') {
  const match = await prepareRunningMatch(platform);
  await page.goto(`/en/live-betting${sport}`);
  await acceptCookies(page);
  await expect(rows(page).first()).toBeVisible();
  return match;
}

test('restores the filters after visiting a match, but shows the whole list after any other page', async ({
  page,
  platform,
}) => {
  const { code } = await openList(page, platform);
  await page.getByRole('button', { name: 'Football', exact: true }).click();
  await expect(page).toHaveURL(/\/en\/live-betting\/football\/S$/);
  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByRole('searchbox').fill(String(code));
  await expect(rows(page)).toHaveCount(1);

  await rows(page).locator('.line').click();
  await expect(page.locator('qz-live-bets-special')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/en\/live-betting\/football\/S$/);
  await expect(rows(page)).toHaveCount(1);
  await expect(page.locator('qz-live-offer-page')).toHaveCount(1);

  await list(page).getByRole('link', { name: 'Offer' }).click();
  await expect(page).toHaveURL('/en/sport-betting');
  await expect(list(page)).toHaveCount(0);
  await page.goBack();
  await expect(list(page).getByRole('button', { name: 'All sports' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await expect(rows(page)).toHaveCount(13);
});

test('does not apply the favourites filter of another page to the live list', async ({ page, platform }) => {
  await openList(page, platform);
  await rows(page).first().locator('.names').click();
  await page.locator('qz-live-match-special').getByRole('link', { name: 'Offer' }).click();
  await page.getByRole('link', { name: /^Football/ }).click();
  const leagues = page.locator('qz-leagues-page');
  await leagues.locator('qz-favorite-switch button').click();
  await leagues.getByRole('link', { name: 'Live', exact: true }).click();
  await expect(rows(page)).toHaveCount(13);
  await expect(star(page)).toHaveAttribute('aria-pressed', 'false');
});

for (const [screen, viewport, names] of [
  ['phone', { width: 390, height: 844 }, 'qz-live-betpickgroup-filter'],
  ['desktop', { width: 1600, height: 900 }, '.page-toolbar--groups'],
] as const) {
  test(`on a ${screen}, a lost connection neither moves nor covers the odds and the names of the markets`, async ({
    context,
    page,
    platform,
  }) => {
    await page.setViewportSize(viewport);
    await openList(page, platform, '/football/S');
    const seen = [list(page).locator(names).first(), rows(page).first().locator('.odd-btn').first()];
    const boxes = () => Promise.all(seen.map(async (element) => (await element.boundingBox())!));
    await expect(seen[0]!).toBeVisible();
    const before = await boxes();
    await context.setOffline(true);
    const notice = list(page).getByText('Connection lost');
    await expect(notice).toBeInViewport({ ratio: 1 });
    expect(await boxes()).toEqual(before);
    const { x, y, width, height } = (await notice.boundingBox())!;
    for (const box of before) {
      const isApart =
        y >= box.y + box.height || box.y >= y + height || x >= box.x + box.width || box.x >= x + width;
      expect(isApart).toBe(true);
    }
  });
}

test.describe('on the desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('keeps the menu and the list in sync when the user chooses favourites or a sport', async ({
    page,
    platform,
  }) => {
    await openList(page, platform);
    const entry = (name: string | RegExp) => page.locator('qz-live-offer-tree').getByRole('button', { name });
    await rows(page).first().locator('qz-favorite-star button').click();
    for (const isNarrowed of [true, false, true]) {
      await (isNarrowed ? entry('Favourites') : star(page)).click();
      await expect(rows(page).nth(1)).toBeVisible({ visible: !isNarrowed });
      await expect(star(page)).toHaveAttribute('aria-pressed', String(isNarrowed));
    }
    const list = page.url();
    await entry(/^Football/).click();
    await expect(entry(/^Football/)).toHaveClass(/selected/);
    await expect(page).not.toHaveURL(list);
    await page.goBack();
    await expect(entry('All sports')).toHaveClass(/selected/);
  });
});

test('returns to the row of a match on a desktop, even if the match has a stream and a tracker', async ({
  page,
  platform,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await openList(page, platform);
  const row = rows(page).nth(12);
  const [home] = (await row.locator('.names').innerText()).split('\n');
  const all = (await platform.steer('live/matches')) as readonly RunningMatch[];
  const { code, externalId } = all.find((match) => match.home === home)!;
  const eid = externalId.replace(/^../, 'BA');
  await platform.steer(`live/matches/${code}`, { state: { ss: 'BRS', mte: true, eid } });

  await row.hover();
  await page.mouse.wheel(0, 300);
  const top = async () => Math.round((await row.boundingBox())!.y);
  await expect.poll(top).toBeLessThan(500);
  // Hovering waits until the row has stopped moving.
  await row.locator('.names').hover();
  const position = await top();
  await row.locator('.names').click();
  await expect(page.frameLocator('#lmtIframe').locator('.pitch')).toBeVisible();
  await page.goBack();
  await expect(row).toBeInViewport();
  await expect.poll(top).toBe(position);
});

test('gives odds enough room for large text', async ({ page, platform }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await openList(page, platform);
  await page.addStyleTag({ content: 'html { --qz-text-large: 32px !important }' });
  // Both heights are rounded, so they may differ by 1.
  const clipped = await rows(page)
    .locator('.live-odd')
    .evaluateAll((odds) => odds.filter((odd) => odd.scrollHeight > odd.clientHeight + 1).length);
  expect(clipped).toBe(0);
});
