import type { Page } from '@playwright/test';
import { logOut } from './account.ts';
import { booksOf, homeOdd, openTopMatches, payIn, playButton, slip } from './bet-slip-road.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

const tips = (page: Page) => slip(page).locator('qz-ticket-match');

test('two tabs share the user and the slip, and a bet is paid in once', async ({ page, platform }) => {
  const other = await page.context().newPage();
  await other.goto('/en/sport-betting/top-matches');
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
  // Whatever the tab listens to, it does so once its push channel stands.
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([{}]);

  await openTopMatches(page, platform);
  await expect(other.getByText('12.500,00 RSD').last()).toBeVisible();
  await homeOdd(page, 0).click();
  await expect(tips(other)).toHaveCount(1);
  await homeOdd(other, 1).click();
  await expect(tips(page)).toHaveCount(2);

  const { tickets } = await booksOf(platform);
  await payIn(page);
  await expect(tips(other)).toHaveCount(0);
  await expect(playButton(other)).toBeDisabled();
  expect((await booksOf(platform)).tickets).toHaveLength(tickets.length + 1);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();

  await logOut(page);
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
});
