import type { Page } from '@playwright/test';
import { fetchRecords, openSlip, openTopMatches, payIn } from './bet-slip-helpers.ts';
import { expect, test } from './platform-fixture.ts';

const rows = (page: Page) => page.locator('.ion-page:not(.ion-page-hidden) qz-es-match-top');

test('finds a match by name and by code, and bets on it', async ({ page, platform }) => {
  await openTopMatches(page, platform);
  const names = (await rows(page).nth(3).locator('.names').innerText()).split('\n');
  const home = names[0]!.trim();

  await page.goto('/en/search');
  const field = page.getByRole('searchbox');
  await expect(field).toBeFocused();
  const term = home.slice(0, 8).toLowerCase();
  await field.pressSequentially(term);
  await expect(rows(page).filter({ hasText: home }).first()).toBeVisible();
  const response = await fetch(`${platform.url}/restapi/offer/en/search/${encodeURIComponent(term)}/mob`);
  const { esMatches } = (await response.json()) as { esMatches: { matchCode: number }[] };

  await field.fill('no such team');
  await expect(rows(page)).toHaveCount(0);
  // Use the last match to start, because the first one may start at any moment.
  await field.fill(String(esMatches.at(-1)!.matchCode));
  await expect(rows(page)).toHaveCount(1);
  await rows(page).locator('qz-odd button').first().click();
  await openSlip(page);
  await payIn(page);
  expect((await fetchRecords(platform)).tickets.filter(({ state }) => state === 'open')).not.toHaveLength(0);
});

test('lists starred matches among the favourites, also after a reload, until the stars are removed', async ({
  page,
  platform,
}) => {
  await openTopMatches(page, platform);
  const star = page.locator('qz-favorite-star button');
  for (const row of [4, 5]) {
    await rows(page).nth(row).locator(star).click();
    await expect(rows(page).nth(row).locator(star)).toHaveAttribute('aria-pressed', 'true');
  }
  await page.goto('/en/favorites');
  await expect(rows(page)).toHaveCount(2);
  await rows(page).first().locator(star).click();
  await expect(rows(page)).toHaveCount(1);
  await rows(page).first().locator(star).click();
  await expect(rows(page)).toHaveCount(0);
});

test('keeps the sport and the scroll position when newer data for the timeline arrives', async ({ page }) => {
  const day = (name: string) => page.locator('qz-time-filter').getByRole('button', { name });
  const football = page.locator('qz-sport-filter').getByRole('button', { name: 'Football', exact: true });
  await page.goto('/en/sport-betting/timeline');
  await page.getByRole('button', { name: 'Accept' }).click();
  await expect(rows(page).first()).toBeVisible();
  await day('Tomorrow').click();
  const release = Promise.withResolvers<void>();
  await page.route('**/offer/en/time/**', async (route) => {
    const response = await route.fetch();
    const { esMatches } = (await response.json()) as { esMatches: { home: string }[] };
    const newer = esMatches.map((match) => ({ ...match, home: `New ${match.home}` }));
    await release.promise;
    await route.fulfill({ response, json: { esMatches: newer } });
  });
  await day('Today').click();
  await football.click();
  await expect(rows(page).locator('[class*=sport-]:not(.sport-S)')).toHaveCount(0);
  await rows(page).nth(15).scrollIntoViewIfNeeded();
  release.resolve();
  await expect(rows(page).nth(15)).toContainText('New ');
  await expect(football).toHaveAttribute('aria-pressed', 'true');
  await expect(rows(page).nth(15)).toBeInViewport();
});

test.describe('on a desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('says that the time filter hides the favourites, not that there are none', async ({ page }) => {
    const favorites = page.locator('qz-favorites');
    const time = (name: string) => page.locator('qz-categories-filter').getByRole('button', { name });
    await page.goto('/en/sport-betting/timeline');
    await page.getByRole('button', { name: 'Accept' }).click();
    await page.locator('qz-time-filter').getByRole('button', { name: 'Tomorrow' }).click();
    await rows(page).first().locator('qz-favorite-star button').click();
    await page.getByRole('link', { name: /^Favourites/ }).click();
    await expect(favorites.locator('qz-es-match-top')).toHaveCount(1);
    await time('Today').click();
    await expect(favorites).toContainText('No matches for this selection.');
    await time('All').click();
    await expect(favorites.locator('qz-es-match-top')).toHaveCount(1);
  });
});
