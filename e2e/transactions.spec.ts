import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

async function open(page: Page, platform: TestPlatform, path = 'profile-transactions', username = 'ana') {
  await openPageAs(page, platform, username, `/en/${path}`);
  await acceptCookies(page);
}
const rows = (page: Page) => page.locator('qz-transaction-accordion-list article');

test('finds any transaction of the last year with three taps, even in a long list', async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/first');
  await open(page, platform, 'profile');
  await page.getByRole('link', { name: 'Transactions' }).click();
  await page.getByRole('button', { name: 'Month' }).click();
  await page.getByRole('button', { name: 'October 2024' }).click();
  await expect(rows(page).first().locator('time')).toHaveText(/^(29|30|31)\.10/);
  await expect(page.getByRole('button', { name: 'Month' })).toHaveAttribute('aria-pressed', 'true');

  await page.getByRole('button', { name: '30 days' }).click();
  await expect(rows(page).first().locator('time')).toHaveText(/^18\.10/);
  await page.locator('qz-lazy-list-section').last().scrollIntoViewIfNeeded();
  await expect(rows(page).last()).toBeVisible();
  expect(await rows(page).count()).toBeLessThan(100);
  await page.locator('qz-lazy-list-section').first().scrollIntoViewIfNeeded();
  await expect(rows(page).first().locator('time')).toHaveText(/^18\.10/);

  const before = await rows(page).first().textContent();
  await page.getByRole('button', { name: 'Next page' }).click();
  await expect(rows(page).first()).not.toHaveText(before!);
  await expect(rows(page).first()).toBeInViewport();
  await page.getByRole('button', { name: 'Previous page' }).click();
  await expect(rows(page).first()).toHaveText(before!);
});

test('opens the ticket or the game of a transaction, and retries if it fails to load', async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/first');
  await open(page, platform);
  const bet = rows(page).filter({ hasText: 'Betting - BET' }).first();
  await platform.steer('faults', { path: '/getTicketByUuid', status: 503, times: 1 });
  await bet.getByRole('button').click();
  await expect(bet.getByRole('alert')).toBeVisible();
  await bet.getByRole('button').click();
  await expect(bet.locator('qz-played-match').first()).toBeVisible();

  // This month has fewer bets.
  await page.getByRole('button', { name: 'Month' }).click();
  await page.getByRole('button', { name: 'August 2025' }).click();
  await expect(page.locator('qz-played-ticket')).toHaveCount(0);
  const game = rows(page).filter({ hasText: 'Virtual games' }).first();
  await platform.steer('faults', { path: 'icketDetails', status: 503, times: 1 });
  await game.getByRole('button').first().click();
  await game.getByRole('button', { name: 'Try again' }).click();
  await expect(game.getByRole('heading', { level: 3 }).first()).toBeVisible();
});

test('says that there are no transactions, or that they failed to load', async ({ page, platform }) => {
  await open(page, platform, 'profile-transactions', 'newcomer');
  await expect(page.getByText('No transactions')).toBeVisible();
  await platform.steer('faults', { path: '/transactionHistory', status: 503, times: 1 });
  await page.getByRole('button', { name: 'Free bet' }).click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await platform.steer('accounts/newcomer/money', { freebet: 70 });
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(rows(page)).toContainText('70,00 RSD');
});
