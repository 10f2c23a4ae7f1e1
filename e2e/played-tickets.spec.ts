import type { Page } from '@playwright/test';
import { type TestPlatform, expect, listening, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });
test.beforeEach(({ platform }) => platform.steer('tickets/first') as Promise<never>);

async function openHistory(page: Page, platform: TestPlatform): Promise<void> {
  const { token } = (await platform.steer('sessions/ana/hand-over')) as { token: string };
  await page.goto(`/en/profile-played-tickets?extkn=${token}`);
  await page.locator('qz-cookies-consent-modal').getByRole('button', { name: 'Accept' }).click();
  await expect(rows(page).first()).toBeVisible();
}
const rows = (page: Page) => page.locator('qz-played-tickets-accordion-list article');
const uuidOf = (code: string) => `00000000-0000-4000-a000-0000${code.slice(1).padStart(8, '0')}`;

test('a ticket moves from open through live scores to paid out while one looks at it', async ({
  page,
  platform,
}) => {
  await openHistory(page, platform);
  await listening(platform, 'ana');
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
  await expect(ticket.getByRole('img', { name: 'Tip won' })).toHaveCount(3);
});

test('the pages of a month turn there and back, and a failure keeps what is known', async ({
  page,
  platform,
}) => {
  await openHistory(page, platform);
  await page.getByRole('button', { name: '30 days' }).click();
  await expect(rows(page)).toHaveCount(20);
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
});

test('anybody finds a ticket from a shop by its code and PIN', async ({ page }) => {
  await page.goto('/en/ticket-status');
  await page.locator('qz-cookies-consent-modal').getByRole('button', { name: 'Accept' }).click();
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
