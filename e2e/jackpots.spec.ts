import type { Page } from '@playwright/test';
import { acceptCookies } from './account.ts';
import { openMatch, prepareRunningMatch } from './live-match-helpers.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

/** Ids of the jackpot on the home page, and of the one on single matches. */
const SCHEDULED = 14;
const ON_MATCHES = 31;

test.use({ viewport: { width: 390, height: 844 } });
// Every winner needs a ticket.
test.beforeEach(({ platform }) => platform.steer('tickets/first') as Promise<never>);

const slider = (page: Page) => page.locator('qz-jackpot-slider');
const counter = (page: Page) => slider(page).locator('qz-jackpot-counter .spoken');
const notice = (page: Page) => slider(page).locator('.swiper-slide-active', { hasText: 'JACKPOT' });
const set = (platform: TestPlatform, id: number, change: object) => platform.steer(`jackpots/${id}`, change);
const win = (platform: TestPlatform, id: number, how: object = {}) =>
  platform.steer(`jackpots/${id}/win`, how);
for (const [where, path] of [
  ['home page', '/en/home'],
  ['lobby', '/en/virtual-games/casino'],
] as const) {
  test(`shows on the ${where} that a jackpot is won and starts again`, async ({ page, platform }) => {
    await page.goto(path);
    await acceptCookies(page);
    await waitForSubscription(platform, 'anonymous');
    await set(platform, SCHEDULED, { amount: 765_432.1 });
    await expect(counter(page)).toHaveText('765,432.10');

    await win(platform, SCHEDULED, { username: 'ana', pause: 3000 });
    await expect(notice(page)).toContainText('765.432,10 RSD');
    await expect(counter(page)).toHaveText(/^32\d,/);

    await slider(page).getByRole('button', { name: 'Winners' }).click();
    const last = page.locator('qz-jackpot-winners-modal').getByRole('listitem').first();
    await expect(last).toContainText('Ana');
    await expect(last).toContainText('765.432,10 RSD');
    await last.getByRole('button').click();
    await expect(page.locator('qz-played-ticket-modal')).toBeVisible();
  });
}

test('pays out the jackpot of a match while the winner is watching it', async ({ page, platform }) => {
  const match = await prepareRunningMatch(platform);
  const { id } = match as unknown as { readonly id: number };
  await set(platform, ON_MATCHES, { matches: [id], amount: 5000 });
  await openMatch(page, platform, match);
  const jackpot = page.locator('qz-match-jackpot button');
  await expect(jackpot).toContainText('5,000.00');
  await set(platform, ON_MATCHES, { amount: 5000.5 });
  await expect(jackpot).toContainText('5,000.50');

  await win(platform, ON_MATCHES, { username: 'ana' });
  await expect(jackpot).toHaveText('JACKPOT 5.000,50 RSD');
  await expect(page.locator('ion-toast')).toContainText('You have won Derby jackpot: 5.000,50 RSD');
  await expect(page.getByText('17.500,50').last()).toBeVisible();
  await jackpot.click();
  await expect(page.locator('qz-jackpot-winners-modal').getByRole('listitem').first()).toContainText('Ana');
});

test('shows that the jackpot of a match is won, even if the push message was lost', async ({
  page,
  platform,
}) => {
  const match = await prepareRunningMatch(platform);
  const { id } = match as unknown as { readonly id: number };
  await set(platform, ON_MATCHES, { matches: [id], amount: 5000 });
  await openMatch(page, platform, match);
  await waitForSubscription(platform, 'ana');
  const jackpot = page.locator('qz-match-jackpot button');
  await expect(jackpot).toContainText('5,000.00');

  await platform.steer('push/silence', true);
  await win(platform, ON_MATCHES, { pause: 60_000 });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(jackpot).toHaveText('JACKPOT 5.000,00 RSD');
});

test('updates a jackpot as soon as the push connection works again', async ({ page, platform }) => {
  await page.goto('/en/home');
  await acceptCookies(page);
  await waitForSubscription(platform, 'anonymous');
  await set(platform, SCHEDULED, { amount: 1000 });
  await expect(counter(page)).toHaveText('1,000.00');

  await platform.steer('push/refuse', true);
  await platform.steer('push/drop');
  await set(platform, SCHEDULED, { amount: 2000 });
  await platform.steer('push/refuse', false);
  await expect(counter(page)).toHaveText('2,000.00');

  // The phone sleeps, and its connection breaks without any event.
  await platform.steer('push/silence', true);
  await set(platform, SCHEDULED, { amount: 3000 });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(counter(page)).toHaveText('3,000.00');
});
