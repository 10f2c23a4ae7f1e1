import type { Page } from '@playwright/test';
import { acceptCookies, logInWithoutForm } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { openLoggedIn, balanceOf, openPaymentMethod } from './payment-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const wallet = (page: Page) => page.locator('qz-mpay-deposit');
async function openWallet(page: Page, platform: TestPlatform): Promise<void> {
  await openLoggedIn(page, platform);
  await openPaymentMethod(page, 'Mobilni novčanik');
}

async function requestDeposit(page: Page, amount: string, phone = '381601234567'): Promise<void> {
  await wallet(page).getByLabel('Iznos').fill(amount);
  await wallet(page).getByLabel('Broj telefona').fill(phone);
  // Clicks twice in quick succession, to check that only one payment is made.
  await wallet(page).getByRole('button', { name: 'U redu' }).dblclick();
}

async function confirm(page: Page, platform: TestPlatform): Promise<void> {
  const { password } = (await platform.steer('mpay/ana/password')) as { readonly password: string };
  await wallet(page).getByRole('button', { name: 'Potvrdi' }).click();
  // With a space in it, as users may copy it from the text message.
  await alertOf(page).getByRole('textbox').fill(password.replace(/^.../, '$& '));
  await alertOf(page).getByRole('button', { name: 'Ok', exact: true }).click();
}

test('pays in from a phone wallet after the user has confirmed, and only once', async ({
  page,
  platform,
}) => {
  // The platform decides how long the user can confirm. The device's clock may be ahead.
  await page.addInitScript(() => {
    const { now } = Date;
    Date.now = () => now() + 3_600_000;
  });
  await openWallet(page, platform);
  await requestDeposit(page, '1500,5', '060 123 4567');
  await expect(alertOf(page)).toContainText('sa pozivnim brojem države');
  await alertOf(page).getByRole('button').click();
  await requestDeposit(page, '1500,5');
  await expect(alertOf(page)).toContainText('Jednokratnu lozinku');
  await alertOf(page).getByRole('button').click();
  await expect(wallet(page).locator('qz-last-payment')).toHaveText([/1\.500,50 RSD.*Čeka potvrdu/]);

  await confirm(page, platform);
  await expect(wallet(page).locator('qz-last-payment')).toContainText('Uplaćeno');
  await expect(wallet(page).getByRole('button', { name: 'Potvrdi' })).toHaveCount(0);
  expect(await balanceOf(platform, 'ana')).toBe(14_000.5);
});

test('sends a deposit if the user record loads only after the tap', async ({ page, platform }) => {
  await page.goto('/manifest.webmanifest');
  await logInWithoutForm(page, platform, 'ana');
  const userRecord = '**/iUserInfo.json*';
  await page.route(userRecord, (route) => route.fulfill({ status: 503 }));
  await page.goto('/sr/user-payments');
  await acceptCookies(page);
  await openPaymentMethod(page, 'Mobilni novčanik');
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(userRecord, (route) => released.then(() => route.continue()));
  await requestDeposit(page, '100');
  release();
  await expect(alertOf(page)).toContainText('Jednokratnu lozinku');
});

test('does not call a deposit failed if the responses are lost', async ({ page, platform }) => {
  await openWallet(page, platform);
  await platform.steer('faults', { path: '/mpay/deposit/create', how: 'lose', times: 1 });
  await requestDeposit(page, '100');
  await expect(alertOf(page)).toContainText('još ne znamo da li je uplata prošla');
  await alertOf(page).getByRole('button').click();
  await expect(wallet(page).locator('qz-last-payment')).toContainText('Čeka potvrdu');

  await platform.steer('faults', { path: '/mpay/deposit/confirm', how: 'lose', times: 1 });
  await confirm(page, platform);
  await expect(wallet(page).locator('qz-last-payment')).toContainText('Uplaćeno');
  await expect(alertOf(page)).toHaveCount(0);
  expect(await balanceOf(platform, 'ana')).toBe(12_600);
});
