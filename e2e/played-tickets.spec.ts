import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { alertOf, fetchRecords, slip } from './bet-slip-helpers.ts';
import { simulateNativeScanner } from './native-scanner.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });
test.beforeEach(({ platform }) => platform.steer('tickets/first') as Promise<never>);

async function openHistory(page: Page, platform: TestPlatform): Promise<void> {
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  // Shortly after midnight, no ticket has been played today.
  await page.getByRole('button', { name: '30 days' }).click();
  await expect(rows(page)).toHaveCount(20);
}
const rows = (page: Page) => page.locator('qz-played-tickets-accordion-list article');
const uuidOf = (code: string) => `00000000-0000-4000-a000-0000${code.slice(1).padStart(8, '0')}`;

test('updates an open ticket with live scores and its payout while the user watches', async ({
  page,
  platform,
}) => {
  await openHistory(page, platform);
  await waitForSubscription(platform, 'ana');
  const code = await rows(page).first().locator('.code b').textContent();
  await rows(page).first().getByRole('button').click();
  const ticket = page.locator('qz-played-ticket');
  await expect(ticket.locator('.played-ticket-toolbar')).toContainText('Open');

  const running = ticket.locator('qz-played-match', { has: page.locator('qz-live-phase') });
  const matchCode = Number(await running.locator('.code').textContent());
  for (const score of [
    [3, 2],
    [4, 2],
  ]) {
    await platform.steer(`live/matches/${matchCode}`, { score });
    await expect(running.locator('.score')).toContainText(score.join(':'));
  }

  await platform.steer(`tickets/${uuidOf(code!)}/settle`, { result: 'WON' });
  await expect(ticket.locator('.played-ticket-toolbar')).toContainText('Paid out');
  await expect(ticket.getByRole('img', { name: 'Pick won' })).toHaveCount(3);
  await expect(rows(page).first().getByRole('img', { name: 'Paid out' })).toBeVisible();
});

test('cashes out an open ticket, and updates the balance', async ({ page, platform }) => {
  await openHistory(page, platform);
  await waitForSubscription(platform, 'ana');
  const money = async () => (await fetchRecords(platform)).balances['ana']!.balance;
  // Use a ticket on future matches. A live match may have closed odds, and then the ticket can't be cashed out.
  await rows(page).nth(1).getByRole('button').click();
  const cashOut = page.getByRole('button', { name: 'Cash out' });
  const amount = (await cashOut.textContent())!.match(/[\d.,]+ RSD/)![0];
  await cashOut.click();
  await expect(alertOf(page)).toContainText(amount);
  await alertOf(page).getByRole('button', { name: 'Close' }).click();
  expect(await money()).toBe(12_500);

  await cashOut.click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(alertOf(page)).toContainText('Your ticket has been cashed out.');
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('.cashout-info')).toContainText('Cashed out');
  expect(await money()).toBeGreaterThan(12_500);

  await platform.steer('tickets/next-cash-out', { action: 'offer' });
  await rows(page).nth(4).getByRole('button').first().click();
  await cashOut.click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  const before = await money();
  const offer = page.locator('qz-ticket-prepayment');
  await expect(offer.locator('qz-played-match').first()).toBeVisible();
  await expect(offer.getByRole('button', { name: 'Copy ticket' })).toHaveCount(0);
  await offer.getByRole('button', { name: 'Accept the offer' }).click();
  await expect(alertOf(page)).toContainText('Your ticket has been cashed out.');
  expect(await money()).toBeGreaterThan(before);
});

test('copies the tips of a ticket that can still be played to the slip', async ({ page, platform }) => {
  await openHistory(page, platform);
  await rows(page).nth(1).getByRole('button').click();
  const names = await page.locator('qz-played-match .teams b:first-child').allTextContents();
  await page.getByRole('button', { name: 'Copy ticket' }).click();
  await expect(slip(page).locator('qz-ticket-match')).toContainText(
    names.map((name) => name.split(' - ')[0]!),
  );
  await expect(slip(page).locator('.ticket-payin-btn')).toBeVisible();
});

test('shows each ticket only once on the pages of a long history', async ({ page, platform }) => {
  await openHistory(page, platform);
  const codes: string[] = [];
  for (let pages = 0; pages < 15; pages++) {
    codes.push(...(await rows(page).locator('.code b').allTextContents()));
    await rows(page).last().scrollIntoViewIfNeeded();
    await page.getByRole('button', { name: 'Next page' }).click();
    await expect(rows(page).locator('.code b').first()).not.toHaveText(codes.at(-20)!);
    await expect(rows(page).first()).toBeInViewport();
  }
  expect(new Set(codes).size).toBe(300);
});

test('turns the pages in both directions, and keeps the list if loading fails', async ({
  page,
  platform,
}) => {
  await openHistory(page, platform);
  const first = await rows(page).first().textContent();
  await page.getByRole('button', { name: 'Next page' }).click();
  await expect(rows(page).first()).not.toHaveText(first!);
  await page.getByRole('button', { name: 'Previous page' }).click();
  await expect(rows(page).first()).toHaveText(first!);

  await platform.steer('faults', { path: '/ticketsHistory', status: 503, times: 1 });
  await page.getByRole('button', { name: 'Lost', exact: true }).click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(rows(page)).toHaveCount(20);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(rows(page).first().locator('.odd-status-loss')).toBeVisible();

  await platform.steer('faults', { path: '/ticketsHistory', how: 'hang', times: 1 });
  await page.getByRole('button', { name: 'Open', exact: true }).click();
  await expect(page.locator('qz-played-tickets-accordion-list[aria-busy=true]')).toBeVisible();
  await page.getByRole('button', { name: 'Won', exact: true }).click();
  await expect(rows(page).first().locator('.odd-status-win')).toBeVisible();
});

test('finds a ticket from a betting shop by its code and PIN, without a login', async ({ page }) => {
  await page.goto('/en/ticket-status');
  await acceptCookies(page);
  const search = page.getByRole('button', { name: 'Check the ticket' });
  await page.getByRole('textbox', { name: 'Ticket' }).fill('SHOP0001');
  for (const pin of ['123', '12a4']) {
    await page.getByRole('textbox', { name: 'Pin' }).fill(pin);
    await expect(search).toBeDisabled();
  }
  await page.getByRole('textbox', { name: 'Pin' }).fill('4321');
  await search.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('qz-played-ticket')).toHaveCount(0);

  await page.getByRole('textbox', { name: 'Pin' }).fill('1234');
  await search.click();
  await expect(page.locator('qz-played-match')).toHaveCount(3);
  await expect(page.locator('qz-cash-out-card')).toHaveCount(0);
});

test("finds a ticket with the app's camera, by the QR code inside the square", async ({ page, platform }) => {
  const { tickets } = await fetchRecords(platform);
  const { uuid } = tickets.find(({ code }) => code === 'SHOP0001')!;
  const scanner = await simulateNativeScanner(page);
  await page.goto('/en/ticket-status');
  await page.getByRole('button', { name: 'Scan the QR code' }).click();
  await expect(page.getByRole('slider', { name: 'Zoom' })).toBeVisible();
  const square = (await page.locator('qz-barcode-scan-modal .square').boundingBox())!;
  const codeAt = (left: number, top: number, ticket: string) => ({
    displayValue: `https://korvan.example/ticket/${ticket}`,
    cornerPoints: [
      [left, top],
      [left + 90, top],
      [left + 90, top + 90],
      [left, top + 90],
    ] as const,
  });
  await scanner.show(codeAt(square.x - 50, square.y, 'another'));
  await scanner.show(codeAt(square.x + 50, square.y + 50, uuid));
  await expect(page.locator('qz-barcode-scan-modal')).toHaveCount(0);
  await expect(page.locator('qz-played-match')).toHaveCount(3);
  await expect(page.locator('body')).not.toHaveClass(/barcode-scanner-active/);
});
