import type { Page } from '@playwright/test';
import { fetchRecords, openSlip, openTopMatches, payIn, slip } from './bet-slip-helpers.ts';
import { expect, test } from './platform-fixture.ts';

const markets = (page: Page) => page.locator('qz-match-special qz-match-special-group');
const names = (page: Page) => markets(page).locator('h2').allInnerTexts();

for (const [where, viewport] of [
  ['phone', { width: 390, height: 844 }],
  ['desktop', { width: 1600, height: 900 }],
] as const) {
  test.describe(`on a ${where}`, () => {
    test.use({ viewport });

    test('finds a market of a match, pins it, and bets on it', async ({ page, platform }) => {
      await openTopMatches(page, platform);
      const row = page.locator('qz-es-match-top').nth(6);
      const home = (await row.locator('.names').innerText()).split('\n')[0]!;
      await row.locator('.names').click();
      const match = page.locator('qz-match-special');
      await expect(match.locator('h1')).toContainText(home);

      await expect(markets(page).first()).toBeVisible();
      const all = await names(page);
      await match.locator('qz-bet-lines button').nth(2).click();
      await expect.poll(() => names(page)).not.toEqual(all);
      await markets(page).last().getByRole('button', { pressed: false }).first().click();
      await match.locator('qz-bet-lines button').first().click();
      await expect.poll(async () => (await names(page))[0]).not.toBe(all[0]);
      const [pinned] = await names(page);
      await page.reload();
      await expect.poll(async () => (await names(page))[0]).toBe(pinned);
      await expect(markets(page).first().getByRole('button', { pressed: true })).toHaveCount(1);

      const odd = markets(page).locator('qz-odd button:not(.closed)').nth(1);
      await odd.click();
      await expect(odd).toHaveAttribute('aria-pressed', 'true');
      await openSlip(page);
      await expect(slip(page).locator('qz-ticket-match')).toContainText(home);
      await payIn(page);
      expect((await fetchRecords(platform)).tickets.filter(({ state }) => state === 'open')).not.toHaveLength(
        0,
      );
    });
  });
}

test('shows the odds of a match even if the names of its markets load later', async ({ page, platform }) => {
  await openTopMatches(page, platform);
  await page.locator('qz-es-match-top .names').first().click();
  await expect(markets(page).first()).toBeVisible();
  await platform.steer('faults', { path: '/ttg_lang', delay: 2000, times: 1 });
  await page.reload();
  const content = page.locator('qz-match-special').locator('qz-match-special-group, qz-empty-state').first();
  await content.waitFor();
  expect(await content.evaluate(({ localName }) => localName)).toBe('qz-match-special-group');
});

test('shows the duels of a super match in the list and on its own page', async ({ page }) => {
  await page.goto('/en/sport-betting/super-offer');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.locator('qz-super-match-top button').first().click();
  const duels = page.locator('qz-super-submatch-top');
  await expect(duels.first().locator('qz-odd').first()).toBeVisible();
  const duel = await duels.first().locator('h2').innerText();

  await page.locator('qz-super-match-special .names').click();
  await page.locator('qz-bet-lines').getByRole('button', { name: 'Players', exact: true }).click();
  const line = page.locator('qz-players-filter .line').first();
  await line.click();
  await expect(page.locator('qz-players-filter h2').first()).toContainText(duel);
  await line.click();
  await expect(page.locator('qz-players-filter h2')).toHaveCount(0);
});

test('loads the duels of a super match on retry, on both of its pages', async ({ page, platform }) => {
  await page.goto('/en/sport-betting/super-offer');
  await page.getByRole('button', { name: 'Accept' }).click();
  await platform.steer('faults', { path: '/super/match/', status: 503, times: 1 });
  await page.locator('qz-super-match-top button').first().click();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.locator('qz-super-submatch-top').first()).toBeVisible();

  await page.locator('qz-super-match-special .names').click();
  await expect(markets(page).first()).toBeVisible();
  const duels = '**/super/match/**';
  await page.route(duels, (route) => route.fulfill({ status: 503 }));
  await page.reload();
  const lines = page.locator('qz-bet-lines');
  const retry = lines.getByRole('button', { name: 'Load missing odds' });
  await expect(retry).toBeVisible();
  await page.unroute(duels);
  await retry.click();
  await expect(lines.getByRole('button', { name: 'Players', exact: true })).toBeVisible();
  await expect(retry).toHaveCount(0);
});

test('shows the names of a match that fails to load, and loads it on retry', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/match/', status: 503, times: 1 });
  await openTopMatches(page, platform);
  const names = page.locator('qz-es-match-top .names').nth(4);
  const [home] = (await names.innerText()).split('\n');
  await names.click();
  const match = page.locator('qz-match-special');
  await expect(match.locator('h1')).toContainText(home!);
  await match.getByRole('button', { name: 'Try again' }).click();
  await expect(markets(page).first()).toBeVisible();
});

test('shows that a match is no longer in the offer', async ({ page }) => {
  for (const address of [
    'sport-betting/football/S/first-league/1/special/home-v-away/1',
    'super-match-special/1',
  ]) {
    await page.goto(`/en/${address}`);
    await expect(page.getByText('Nothing found.')).toBeVisible();
  }
});
