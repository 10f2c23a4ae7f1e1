import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { alertOf, fetchRecords } from './bet-slip-helpers.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

/** Lets the platform process the request, but drops its response. */
const dropResponse = (page: Page, address: string) =>
  page.route(address, async (route) => {
    await route.fetch();
    await route.abort();
  });
const balance = async (platform: TestPlatform) => (await fetchRecords(platform)).balances['ana']!.balance;

test('cashes out only once on a double click, and shows the result even if the response is lost', async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/first');
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  await page.getByRole('button', { name: '30 days' }).click();
  await waitForSubscription(platform, 'ana');
  await page.locator('qz-played-tickets-accordion-list article').nth(1).getByRole('button').click();
  await page.getByRole('button', { name: 'Cash out' }).dblclick();
  await expect(alertOf(page)).toContainText('Our offer for your ticket');
  await expect(page.getByRole('alertdialog')).toHaveCount(1);

  await dropResponse(page, '**/submitPrePayoutRequest.json*');
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(alertOf(page)).toContainText('has paid out');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  expect(await balance(platform)).toBeGreaterThan(12_500);
});

test("shows that the operator's offer was paid out, even if the response is lost", async ({
  page,
  platform,
}) => {
  await platform.steer('tickets/first');
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  await page.getByRole('button', { name: '30 days' }).click();
  await platform.steer('tickets/next-cash-out', { action: 'offer' });
  await page.locator('qz-played-tickets-accordion-list article').nth(1).getByRole('button').click();
  await page.getByRole('button', { name: 'Cash out' }).click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await dropResponse(page, '**/acceptPrepayment.json*');
  await page.getByRole('button', { name: 'Accept the offer' }).click();
  await expect(alertOf(page)).toContainText('Cashed out');
  await expect(page.locator('qz-ticket-prepayment')).toHaveCount(0);
  expect(await balance(platform)).toBeGreaterThan(12_500);
});

test("shows that a ticket is cashed out if the user accepts the operator's offer at the last moment", async ({
  page,
  platform,
}) => {
  await page.clock.install({ time: platform.now() });
  await platform.steer('tickets/first');
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  await page.getByRole('button', { name: '30 days' }).click();
  await platform.steer('tickets/next-cash-out', { action: 'offer' });
  await page.locator('qz-played-tickets-accordion-list article').nth(1).getByRole('button').click();
  await page.getByRole('button', { name: 'Cash out' }).click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  const accept = page.getByRole('button', { name: 'Accept the offer' });
  await expect(accept).toBeVisible();
  // The offer is valid for 30 seconds, and expires while the request is pending.
  await page.clock.runFor(25_000);
  await page.route('**/acceptPrepayment.json*', async (route) => {
    await page.clock.runFor(6000);
    await route.continue();
  });
  await accept.click();
  await expect(alertOf(page)).toContainText('Your ticket has been cashed out.');
  await expect(page.locator('qz-ticket-prepayment')).toHaveCount(0);
});

test('shows that a deposit from a terminal was paid in, even if the response is lost', async ({
  page,
  platform,
}) => {
  const { qrtkn } = (await platform.steer('terminal-deposits', { amount: 500 })) as { qrtkn: string };
  await openPageAs(page, platform, 'ana', `/en/qrdeposit/${encodeURIComponent(qrtkn)}/500`);
  await expect(page.getByText('12.500,00').filter({ visible: true }).first()).toBeVisible();
  await dropResponse(page, '**/qrdeposit/deposit.json*');
  await alertOf(page).getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByRole('alertdialog', { name: 'The deposit is in your account.' })).toBeVisible();
  expect(await balance(platform)).toBe(13_000);

  // Now there is no way to find out the result.
  await page.route('**/qrdeposit/deposit.json*', (route) => route.abort());
  await page.goto(`/en/qrdeposit/${encodeURIComponent(qrtkn)}/500`);
  await alertOf(page).getByRole('button', { name: 'Yes' }).click();
  await expect(alertOf(page)).toContainText("we don't know yet whether this payment succeeded");
});
