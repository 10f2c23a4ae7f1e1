import type { Page } from '@playwright/test';
import { acceptCookies, switchUserSlowly } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { openLoggedIn } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

async function openGifts(page: Page): Promise<void> {
  await page
    .locator('qz-nav-top')
    .getByLabel(/^Moj nalog/)
    .filter({ visible: true })
    .click();
  await page
    .locator('qz-user-profile-info-header')
    .getByRole('button', { name: /^Pokloni/ })
    .click();
}

test('chooses, activates and claims gifts, and shows the reason if one is refused', async ({
  page,
  platform,
}) => {
  await openLoggedIn(page, platform, '/');
  await openGifts(page);
  const gift = (name: string) => page.locator('qz-gifts-modal li').filter({ hasText: name });
  const activate = (name: string) => gift(name).getByRole('button', { name: 'Aktiviraj', exact: true });
  const deposit = 'Bonus na poslednju uplatu';

  await expect(activate(deposit)).toBeDisabled();
  await gift(deposit).getByRole('radio', { name: /^100%/ }).check();
  await expect(activate(deposit)).toBeDisabled();
  await gift(deposit)
    .getByRole('radio', { name: /^50%.*1\.000,00 FB/ })
    .check();
  await activate(deposit).click();
  await expect(gift(deposit)).toContainText('Aktiviran');

  const league = 'Tiket na naš račun';
  const body = { vudoResponseStatus: 'ERROR', message: 'Ne danas' };
  await platform.steer('faults', { path: '/gift/activate', status: 200, body, times: 1 });
  await activate(league).click();
  await expect(alertOf(page)).toContainText('Ne danas');
  await alertOf(page).getByRole('button').click();

  await platform.steer('push/silence', true);
  await page.getByRole('textbox', { name: 'Unesite promo kod' }).fill(' korvan200');
  await page.getByRole('button', { name: 'Pošalji', exact: true }).click();
  await expect(gift('Poklon za kod')).toBeVisible();

  await activate(league).click();
  await expect(page.locator('qz-gifts-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/sportsko-kladjenje\/fudbal/);
});

test('shows no error if only the response to a promo code is lost', async ({ page, platform }) => {
  await openLoggedIn(page, platform, '/');
  await openGifts(page);
  const code = page.getByRole('textbox', { name: 'Unesite promo kod' });
  await code.fill('korvan200');
  await page.route('**/assignPromoGift.html*', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await page.getByRole('button', { name: 'Pošalji', exact: true }).click();
  await expect(page.locator('qz-gifts-modal li').filter({ hasText: 'Poklon za kod' })).toBeVisible();
  await expect(code).toHaveValue('');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('adds the gift of a promo code only to the user who typed it', async ({ page, platform }) => {
  await openLoggedIn(page, platform, '/');
  await openGifts(page);
  await page.getByRole('textbox', { name: 'Unesite promo kod' }).fill('korvan200');

  const showNewUser = await switchUserSlowly(page, platform, 'boris');
  await page.getByRole('button', { name: 'Pošalji', exact: true }).click();
  showNewUser();
  await expect(page.locator('qz-gifts-modal')).toHaveCount(0);
  const gifts = JSON.stringify(await platform.steer('gifts/boris', { name: 'Drugi' }));
  expect(gifts).toContain('Drugi');
  expect(gifts).not.toContain('Poklon za kod');
});

test('offers a retry if the rankings of a contest fail to load', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/getCurrentRankListMap', status: 503, times: 1 });
  await page.goto('/sr/nagradna-igra');
  await acceptCookies(page);
  const contest = page.locator('qz-contest-page');
  await contest.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await expect(contest.locator('qz-contest-rank-list').first()).toBeVisible();
});
