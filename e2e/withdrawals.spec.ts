import type { Locator, Page } from '@playwright/test';
import { logInWithoutForm } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { openLoggedIn, openPaymentMethod } from './payment-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({
  showcase: true,
  permissions: ['geolocation'],
  geolocation: { latitude: 44.81, longitude: 20.46 },
});

/**
 * Returns a user's money from the platform's records: the balance, and the part of it that is reserved for a
 * withdrawal.
 */
async function moneyOf(platform: TestPlatform, username = 'ana'): Promise<readonly number[]> {
  const { balance, reserved } = (await platform.steer(`accounts/${username}/money`)) as {
    readonly balance: number;
    readonly reserved: number;
  };
  return [balance, reserved];
}

/** Opens a withdrawal method from the menu, as on a phone. */
async function open(page: Page, platform: TestPlatform, method: string): Promise<void> {
  await openLoggedIn(page, platform);
  await openPaymentMethod(page, method, 'Isplata');
}

async function requestWithdrawal(page: Page, amount: string): Promise<void> {
  await page.getByLabel('Za isplatu').fill(amount);
  await page.getByLabel('Odgovor na tajno pitanje').fill('luna');
  // Clicks twice in quick succession, to check that only one request is made.
  await sendButton(page).dblclick();
}

const sendButton = (page: Page): Locator => page.locator('qz-send-button').getByRole('button');
const cancelButton = (page: Page) => page.getByRole('button', { name: 'Otkaži rezervaciju' });
const read = (page: Page) => alertOf(page).getByRole('button').click();

test('pays out to a bank account only once, and can be cancelled until the bank has the request', async ({
  page,
  platform,
}) => {
  await open(page, platform, 'Isplata na račun u banci');
  await expect(sendButton(page)).toBeVisible();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(sendButton(other)).toBeVisible();
  // Browsers render a background tab only once per second.
  await page.bringToFront();

  await requestWithdrawal(page, '5.000');
  await expect(alertOf(page)).toContainText('Zahtev za isplatu je primljen.');
  await read(page);
  await expect(page.getByText('5.000,00 RSD')).toBeVisible();
  expect(await moneyOf(platform)).toEqual([12_500, 5000]);

  await other.bringToFront();
  await cancelButton(other).click();
  await expect(alertOf(other)).toContainText('Zahtev je povučen.');
  await read(other);
  await expect(sendButton(page)).toBeVisible();
  expect(await moneyOf(platform)).toEqual([12_500, 0]);

  await page.bringToFront();
  await requestWithdrawal(page, '2500');
  await read(page);
  await platform.steer('withdrawals/ana/take-over');
  await cancelButton(page).click();
  await read(page);
  await expect(cancelButton(page)).toHaveCount(0);
  await platform.steer('withdrawals/ana/pay');
  await expect(sendButton(page)).toBeVisible();
  expect(await moneyOf(platform)).toEqual([10_000, 0]);
});

test('pays out to an account that the user has added, after it is verified', async ({ page, platform }) => {
  await open(page, platform, 'Isplata na račun u banci');
  await expect(sendButton(page)).toBeVisible();
  // On the next page, the list of the user's accounts fails to load.
  await platform.steer('faults', { path: '/bankAccounts.json', status: 500, times: 1 });
  await page.getByRole('link', { name: 'Upravljanje računima' }).click();
  const number = page.getByLabel('Broj računa');
  // Banks print the number with or without its leading zeros.
  for (const printed of ['160-0000000004711-08', '160-4711-08']) {
    await number.fill(printed);
    await number.blur();
    await expect(number).toHaveValue('160000000000471108');
  }
  const file = { name: 'izvod.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await page.getByLabel('Izaberi sliku ili PDF').setInputFiles(file);
  await page.getByRole('button', { name: 'Potvrdi' }).click();
  await read(page);
  await expect(page.getByRole('row', { name: '160-4711-08 Proverava se' })).toBeVisible();

  await platform.steer('bank-accounts/ana/verify');
  await page.goBack();
  // The page that is closing has a field with the same name.
  await page.getByRole('combobox', { name: 'Broj računa' }).selectOption('160-4711-08');
  await requestWithdrawal(page, '300');
  await expect(page.getByText('300,00 RSD')).toBeVisible();
});

test('shows the result of a request if its response is lost, and does not send it again', async ({
  page,
  platform,
}) => {
  // The data for the form fails to load the first time.
  for (const path of ['/locationsForWithdrawal.json', '/iUserForm.json'])
    await platform.steer('faults', { path, status: 500, times: 1 });
  await open(page, platform, 'Isplata na uplatnom mestu');
  await expect(page.locator('qz-shop-map li').getByText('Korvan Zeleni venac')).toBeVisible();
  await platform.steer('faults', { path: '/withdrawalRequest.html', how: 'lose', times: 1 });
  await requestWithdrawal(page, '400');
  await expect(page.getByText('400,00 RSD')).toBeVisible();
  await expect(page.locator('qz-withdrawal-request')).toContainText('među vašim obaveštenjima');
  expect(await moneyOf(platform)).toEqual([12_500, 400]);

  await platform.steer('faults', { path: '/withdrawalCancel.json', how: 'lose', times: 1 });
  await cancelButton(page).click();
  await expect(sendButton(page)).toBeVisible();
  await expect(alertOf(page)).toHaveCount(0);

  await requestWithdrawal(page, '400');
  await read(page);
  await expect(page.locator('qz-withdrawal-request')).toContainText(/Kod: ?\d{6}/);
  expect(await moneyOf(platform)).toEqual([12_500, 400]);
});

test('pays out at a cash point that has enough money', async ({ page, platform }) => {
  await open(page, platform, 'Isplata na depozitronu');
  await page.getByLabel('Za isplatu').fill('300');
  await sendButton(page).click();
  const points = page.locator('qz-ackrila-locations-modal');
  await points.getByLabel('Depozitron Centar, Makedonija 3, Skopje').check();
  await points.getByRole('button', { name: 'U redu' }).click();
  await sendButton(page).click();
  await read(page);
  await expect(page.getByText('Mesto isplate: Depozitron Centar, Makedonija 3, Skopje')).toBeVisible();
  expect(await moneyOf(platform)).toEqual([12_500, 300]);
  await cancelButton(page).click();
  await read(page);
  await expect(sendButton(page)).toBeVisible();
  expect(await moneyOf(platform)).toEqual([12_500, 0]);
});

test('leads to the identity check if it is required', async ({ page, platform }) => {
  await open(page, platform, 'Isplata na mobilni novčanik');
  const wallet = page.locator('qz-mpay-withdrawal');
  const pay = async () => {
    await wallet.getByLabel('Iznos').fill('300');
    await wallet.getByLabel('Broj telefona').fill('+381 60 123-4567');
    await sendButton(page).click();
  };
  await pay();
  await expect(alertOf(page)).toContainText('Novac je poslat');
  await read(page);
  expect(await moneyOf(platform)).toEqual([12_200, 0]);

  await platform.steer('accounts/ana/status', { documentStatus: 0 });
  await pay();
  await page.getByRole('button', { name: 'Kliknite ovde' }).click();
  await expect(page).toHaveURL('/sr/profil-potvrda-identiteta');
  expect(await moneyOf(platform)).toEqual([12_200, 0]);
});

test('pays out no money of a user who has just logged in in another tab', async ({ page, platform }) => {
  await open(page, platform, 'Isplata na uplatnom mestu');
  await page.getByLabel('Za isplatu').fill('300');
  await page.getByLabel('Odgovor na tajno pitanje').fill('luna');
  const other = await page.context().newPage();
  await other.goto('/manifest.webmanifest');
  // The platform responds so slowly that the client stops waiting for the new user's data. Until then, and even
  // longer, the page shows the first user.
  await platform.steer('faults', { path: '/iUserInfo.json', delay: 4000 });
  const requested = page.waitForRequest(/iUserInfo/);
  await logInWithoutForm(other, platform, 'boris');
  await requested;
  let isSent = false;
  page.on('request', (request) => (isSent ||= request.url().includes('withdrawalRequest')));
  await sendButton(page).click();
  await expect(page).toHaveURL('/sr/pocetna', { timeout: 30_000 });
  expect(isSent).toBe(false);
});
