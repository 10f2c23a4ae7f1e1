import { acceptCookies, openPageAs } from './account.ts';
import { alertOf, homeOdd, openSlip, slip } from './bet-slip-helpers.ts';
import { expect, test } from './platform-fixture.ts';

// This edition has a community of players.
test.use({ edition: 'korba', viewport: { width: 390, height: 844 } });

test('shares an open ticket with the community only once', async ({ page, platform }) => {
  await platform.steer('tickets/first');
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  await page.getByRole('button', { name: '30 days' }).click();
  await expect(page.locator('qz-played-tickets-accordion-list article')).toHaveCount(20);
  await page.locator('qz-played-tickets-accordion-list article').first().getByRole('button').click();
  for (const outcome of ['has been shared with the community', 'has already been shared']) {
    await page.getByRole('button', { name: 'Share the ticket' }).click();
    const dialog = page.locator('qz-share-ticket-modal');
    await dialog.getByRole('textbox').fill('Home wins all the way');
    await dialog.getByRole('button', { name: 'Share', exact: true }).click();
    await expect(alertOf(page)).toContainText(outcome);
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
    await expect(dialog).toHaveCount(0);
  }
});

test('shares a ticket by a link that anyone can open', async ({ page, platform, browser }) => {
  await platform.steer('tickets/first');
  await openPageAs(page, platform, 'ana', '/en/profile-played-tickets');
  await acceptCookies(page);
  await page.getByRole('button', { name: '30 days' }).click();
  await page.locator('qz-played-tickets-accordion-list article').nth(1).getByRole('button').click();
  const names = await page.locator('qz-played-match .teams b:first-child').allTextContents();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Facebook' }).click();
  const link = await (await opened).getByRole('link').getAttribute('href');

  const friend = await browser.newPage();
  await friend.goto(link!);
  await expect(friend.getByRole('listitem')).toContainText(names);
  await friend.close();
});

test('creates a code for paying in the slip at a betting shop, and shows it again later', async ({
  page,
}) => {
  await page.goto('/en/sport-betting/top-matches');
  await acceptCookies(page);
  await homeOdd(page, 4).click();
  await openSlip(page);
  await slip(page).getByRole('button', { name: 'Express', exact: true }).click();
  const dialog = page.locator('qz-expressticket-modal');
  const code = await dialog.locator('.expressticket-modal--ticket-code').textContent();
  await expect(dialog.locator('qz-barcode')).toBeVisible();
  await dialog.getByRole('button', { name: 'OK' }).click();

  await page.goto('/en/fast-bets');
  const row = page.locator('qz-express-tickets-accordion-list article');
  await expect(row).toContainText(code!);
  await row.getByRole('button').click();
  await expect(row.locator('qz-played-match')).toHaveCount(1);
  await expect(row.locator('qz-barcode')).toBeVisible();
});
