import type { Page } from '@playwright/test';
import { expect, test } from './platform-fixture.ts';

const FOOTBALL = '/en/sport-betting/football/S';
const ENGLAND = `${FOOTBALL}/england---first-league/1003`;

const leagues = (page: Page) => page.locator('qz-leagues-accordion');
const league = (page: Page, country: string) =>
  leagues(page).filter({ has: page.getByText(`${country} - First League`, { exact: true }) });
const head = (page: Page, country: string) =>
  page.getByRole('button', { name: new RegExp(`^${country} - First League \\d+$`) });
const star = (page: Page, country: string) =>
  page.getByRole('button', { name: `${country} - First League: favourite league` });
const rows = (page: Page, country: string) => league(page, country).locator('qz-es-match-top');

test.use({ viewport: { width: 390, height: 844 } });

test('keeps the league that was opened last in the URL until all leagues are closed', async ({ page }) => {
  await page.goto('/en/sport-betting');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.getByRole('link', { name: 'Football 5' }).click();
  await expect(page).toHaveURL(FOOTBALL);

  await head(page, 'England').click();
  await expect(rows(page, 'England').first()).toBeVisible();
  await expect(page).toHaveURL(ENGLAND);
  await head(page, 'Serbia').click();
  await expect(rows(page, 'Serbia').first()).toBeVisible();
  await expect(page).toHaveURL(/serbia---first-league/);
  await head(page, 'Serbia').click();
  await expect(page).toHaveURL(/serbia---first-league/);
  await head(page, 'England').click();
  await expect(page).toHaveURL(FOOTBALL);
});

test('shows the time filter of the leagues in the title', async ({ page }) => {
  await page.goto('/en/sport-betting');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.getByRole('button', { name: '3h', exact: true }).click();
  await page.getByRole('link', { name: /^Football/ }).click();
  await expect(page.getByRole('heading', { name: 'Football · 3h' })).toBeVisible();
});

test('moves a starred league to the top, and keeps the scroll position after visiting a match', async ({
  page,
}) => {
  await page.goto(FOOTBALL);
  await page.getByRole('button', { name: 'Accept' }).click();
  await expect(leagues(page).first()).not.toContainText('England');
  await head(page, 'England').click();
  await star(page, 'England').click();
  await expect(leagues(page).first()).toContainText('England');
  await expect(star(page, 'England')).toHaveAttribute('aria-pressed', 'true');

  // Take the last match at this time, because the number of matches in a league changes during the day.
  const name = await rows(page, 'England').last().locator('.names').textContent();
  const row = rows(page, 'England').filter({ hasText: name! });
  await row.scrollIntoViewIfNeeded();
  await row.locator('.names').click();
  await expect(page).toHaveURL(/special/);
  await page.goBack();
  await expect(page).toHaveURL(ENGLAND);
  await expect(row).toBeInViewport();
});

test('keeps the scroll position when the matches are reloaded', async ({ page, context }) => {
  await page.goto(ENGLAND);
  await page.getByRole('button', { name: 'Accept' }).click();
  const row = rows(page, 'England').last();
  await row.scrollIntoViewIfNeeded();
  const top = async () => Math.round((await row.boundingBox())!.y);
  const position = await top();
  const answer = page.waitForResponse((response) => response.url().includes('/league/1003/mob'));
  await context.setOffline(true);
  await context.setOffline(false);
  await answer;
  await page.waitForTimeout(500);
  expect(await top()).toBe(position);
});

for (const [source, address] of [
  ['a shared link', ENGLAND],
  ['a menu', `${FOOTBALL}/england/3/england---first-league/1003`],
] as const) {
  test(`opens the league from ${source} directly below the bars`, async ({ page }) => {
    await page.goto(address);
    await page.getByRole('button', { name: 'Accept' }).click();
    await expect(rows(page, 'England').first()).toBeInViewport();
    await expect(page).toHaveURL(ENGLAND);
    await expect(page.getByRole('button', { expanded: true })).toHaveCount(1);
    const top = () => head(page, 'England').evaluate((element) => element.getBoundingClientRect().top);
    await expect.poll(top).toBeLessThan(110);
  });
}

test("starts with the user's first market if a league is opened by its URL", async ({ page }) => {
  const markets = page.locator('qz-betpickgroup-filter [id^=groupBtn_]');
  await page.goto(ENGLAND);
  const last = await markets.last().innerText();
  const ids = await markets.evaluateAll((buttons) => buttons.map(({ id }) => id.split('_')[1]));
  const order = ids.reverse().map((id, i) => `;${id},F,${i + 1}`);
  await page.evaluate(
    (own) => localStorage.setItem('korvan/pg-fav', JSON.stringify(own)),
    `#S${order.join('')}`,
  );
  await page.reload();
  await expect(markets.first()).toHaveText(last);
  await expect(markets.first()).toHaveAttribute('aria-pressed', 'true');
});

test('leaves a league out of the URL if it was closed before its matches arrived', async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: '/league/1003/mob', delay: 700 });
  await page.goto(FOOTBALL);
  const answer = page.waitForResponse((response) => response.url().includes('/league/1003/mob'));
  await head(page, 'England').click();
  await head(page, 'England').click();
  await Promise.race([answer, page.waitForTimeout(1000)]);
  await expect(page).toHaveURL(FOOTBALL);
});

test('shows only the favourite matches of the sport, and loads them again after a failure', async ({
  page,
  platform,
}) => {
  const favorites = page.getByRole('button', { name: 'Favourites only' }).first();
  const requests: string[] = [];
  page.on('request', (request) => request.url().includes('/favorite/mob') && requests.push(request.url()));
  await page.goto(ENGLAND);
  await page.getByRole('button', { name: 'Accept' }).click();
  await favorites.click();
  await expect(page.getByRole('status')).toContainText('No matches for this');
  await expect(page.locator('qz-betpickgroup-filter')).toBeHidden();
  await favorites.click();

  await head(page, 'England').click();
  const name = await rows(page, 'England').first().locator('.names').textContent();
  await rows(page, 'England').first().getByRole('button', { name: 'Favourite match' }).click();
  await platform.steer('faults', { path: '/favorite/mob', status: 503, times: 1 });
  await favorites.click();
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();
  for (let times = 0; times < 4; times++) await favorites.click();
  await expect(page.locator('qz-es-match-top .names')).toHaveText([name!]);
  expect(requests).toHaveLength(2);
});

test('shows leagues of all sports for a promo tag, and keeps its URL', async ({ page }) => {
  await page.goto('/en/sport-betting');
  await page.getByRole('link', { name: 'European nights' }).click();
  await expect(page.getByRole('heading', { name: 'European nights' })).toBeVisible();
  await leagues(page).nth(1).getByRole('button').last().click();
  await expect(leagues(page).nth(1).locator('qz-es-match-top .sport-B').first()).toBeVisible();
  await expect(page).toHaveURL('/en/sport-betting/promo-leagues/EURO_NIGHTS');
});
