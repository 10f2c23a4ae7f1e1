import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { acceptChanges, alertOf, homeOdd, openTopMatches, playButton, slip } from './bet-slip-helpers.ts';
import { LATER_SCRIPTS, expect, test, waitForSubscription } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

/**
 * Simulates a new release: the files of the open page no longer exist. A page that loads from now on finds its
 * own files if the release is complete.
 */
async function simulateRelease(page: Page, { isWhole }: { readonly isWhole: boolean }) {
  const seen = { loads: 0, lostSince: 0 };
  page.on('domcontentloaded', () => Object.assign(seen, { loads: seen.loads + 1, lostSince: 0 }));
  await page.route(LATER_SCRIPTS, (route) => {
    if (seen.loads && isWhole) return route.continue();
    seen.lostSince++;
    return route.fulfill({ status: 404 });
  });
  await page.route('**/index.html', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace(/main-\w+/, 'main-CHANGED') });
  });
  return seen;
}

/** The casino links appear later and move the links next to them, so wait for them first. */
async function openResults(page: Page): Promise<void> {
  await expect(page.getByRole('button', { name: 'Virtual sports' })).toBeVisible();
  await page.getByRole('link', { name: 'Results' }).first().click();
}

test('opens the next page in the new release, and keeps the slip', async ({ page, platform }) => {
  // Prevents the preloading of the most likely next pages.
  await page.route('**/offer-*.js', (route) => route.abort());
  await openPageAs(page, platform, 'ana', '/en/home');
  await acceptCookies(page);
  await homeOdd(page, 0).click();
  const stake = slip(page).getByRole('textbox', { name: 'Stake', exact: true });
  await stake.fill('137');
  const seen = await simulateRelease(page, { isWhole: true });
  await openResults(page);
  await expect(page.locator('qz-results-match-top, qz-results qz-page').first()).toBeAttached();
  await expect(page).toHaveURL('/en/results');
  await expect(slip(page).locator('qz-ticket-match')).toHaveCount(1);
  await expect(stake).toHaveValue('137');
  expect(seen.loads).toBe(1);
});

test("loads the new release to show the operator's changes to a bet", async ({ page, platform }) => {
  await openTopMatches(page, platform);
  await homeOdd(page, 4).click();
  await acceptChanges(page);
  const seen = await simulateRelease(page, { isWhole: true });
  await platform.steer('tickets/next', { operator: { action: 'change', stake: 50 } });
  await playButton(page).click();
  const accept = page.locator('qz-ticket-auth').getByRole('button', { name: 'Accept' });
  await expect(accept).toBeVisible({ timeout: 40_000 });
  expect(seen.loads).toBe(1);
});

test("shows the operator's cash-out offer on an open page, despite the new release", async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/first');
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  await page.getByRole('button', { name: '30 days' }).click();
  await page.locator('qz-played-tickets-accordion-list article').nth(1).getByRole('button').click();
  await page.getByRole('button', { name: 'Cash out' }).click();
  // The offer arrives on the push channel, whose code must have loaded before the release.
  await waitForSubscription(platform, 'ana');
  const seen = await simulateRelease(page, { isWhole: true });
  await platform.steer('tickets/next-cash-out', { action: 'offer' });
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  const reject = page.locator('qz-ticket-prepayment').getByRole('button', { name: 'Reject the offer' });
  await expect(reject).toBeVisible({ timeout: 40_000 });
  expect(seen.loads).toBe(0);
  // The offer is still there after a reload.
  await page.reload();
  await reject.click({ timeout: 20_000 });
  await expect(alertOf(page)).toContainText('Your ticket stays valid');
});

test('loads the new release to open a dialog that was not loaded before', async ({ page, platform }) => {
  await openPageAs(page, platform, 'ana', '/en/home');
  const gifts = page.locator('qz-nav-top').getByRole('button', { name: 'Gifts' });
  await expect(gifts).toBeVisible();
  const seen = await simulateRelease(page, { isWhole: true });
  await gifts.click();
  await expect.poll(() => seen.loads, { timeout: 40_000 }).toBe(1);
  await gifts.click();
  await expect(page.locator('qz-gifts-modal')).toBeVisible();
});

test('reloads only once if the new release lacks a file', async ({ page }) => {
  await page.goto('/en/home');
  await expect(page.locator('qz-footer')).toBeVisible();
  const seen = await simulateRelease(page, { isWhole: false });
  await openResults(page);
  await expect.poll(() => seen.loads, { timeout: 20_000 }).toBe(1);
  // Wait until the page has requested its files several times.
  await expect.poll(() => seen.lostSince, { timeout: 40_000 }).toBeGreaterThan(20);
  expect(seen.loads).toBe(1);
});
