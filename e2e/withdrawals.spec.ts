import type { Locator, Page } from '@playwright/test';
import { logInUnseen } from './account.ts';
import { alertOf } from './bet-slip-road.ts';
import { arrive, openWay } from './payment-road.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({
  showcase: true,
  permissions: ['geolocation'],
  geolocation: { latitude: 44.81, longitude: 20.46 },
});

/** What the platform's books say of a user's money: all of it, and what of it waits to be paid out. */
async function booksOf(platform: TestPlatform, username = 'ana'): Promise<readonly number[]> {
  const { balance, reserved } = (await platform.steer(`accounts/${username}/money`)) as {
    readonly balance: number;
    readonly reserved: number;
  };
  return [balance, reserved];
}

/** As a phone's user gets there: by the menu of the ways to take money out. */
async function open(page: Page, platform: TestPlatform, way: string): Promise<void> {
  await arrive(page, platform);
  await openWay(page, way, 'Isplata');
}

async function ask(page: Page, amount: string): Promise<void> {
  await page.getByLabel('Za isplatu').fill(amount);
  await page.getByLabel('Odgovor na tajno pitanje').fill('luna');
  // Twice, as fast as a thumb can be.
  await sendButton(page).dblclick();
}

const sendButton = (page: Page): Locator => page.locator('qz-send-button').getByRole('button');
const cancelButton = (page: Page) => page.getByRole('button', { name: 'Otkaži rezervaciju' });
const read = (page: Page) => alertOf(page).getByRole('button').click();

test('a win goes to a bank account once, and comes back until the bank has it', async ({
  page,
  platform,
}) => {
  await open(page, platform, 'Isplata na račun u banci');
  await expect(sendButton(page)).toBeVisible();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(sendButton(other)).toBeVisible();
  // A tab that nobody looks at draws once a second.
  await page.bringToFront();

  await ask(page, '5.000');
  await expect(alertOf(page)).toContainText('Zahtev za isplatu je primljen.');
  await read(page);
  await expect(page.getByText('5.000,00 RSD')).toBeVisible();
  expect(await booksOf(platform)).toEqual([12_500, 5000]);

  await other.bringToFront();
  await cancelButton(other).click();
  await expect(alertOf(other)).toContainText('Zahtev je povučen.');
  await read(other);
  await expect(sendButton(page)).toBeVisible();
  expect(await booksOf(platform)).toEqual([12_500, 0]);

  await page.bringToFront();
  await ask(page, '2500');
  await read(page);
  await platform.steer('withdrawals/ana/take-over');
  await cancelButton(page).click();
  await read(page);
  await expect(cancelButton(page)).toHaveCount(0);
  await platform.steer('withdrawals/ana/pay');
  await expect(sendButton(page)).toBeVisible();
  expect(await booksOf(platform)).toEqual([10_000, 0]);
});

test('an account that the user has registered takes his money once it is verified', async ({
  page,
  platform,
}) => {
  await open(page, platform, 'Isplata na račun u banci');
  await expect(sendButton(page)).toBeVisible();
  // The next page does not get the list of those that he has.
  await platform.steer('faults', { path: '/bankAccounts.json', status: 500, times: 1 });
  await page.getByRole('link', { name: 'Upravljanje računima' }).click();
  await page.getByLabel('Broj računa').fill('160-4711-08');
  await page.getByLabel('Broj računa').blur();
  await expect(page.getByLabel('Broj računa')).toHaveValue('160000000000471108');
  const file = { name: 'izvod.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await page.getByLabel('Izaberi sliku ili PDF').setInputFiles(file);
  await page.getByRole('button', { name: 'Potvrdi' }).click();
  await read(page);
  await expect(page.getByRole('row', { name: '160-4711-08 Proverava se' })).toBeVisible();

  await platform.steer('bank-accounts/ana/verify');
  await page.goBack();
  // The page that is being left has a field of the same name.
  await page.getByRole('combobox', { name: 'Broj računa' }).selectOption('160-4711-08');
  await ask(page, '300');
  await expect(page.getByText('300,00 RSD')).toBeVisible();
});

test('what a lost answer has done is on the screen, and is not asked for again', async ({
  page,
  platform,
}) => {
  // What the form needs to know does not come at once.
  for (const path of ['/locationsForWithdrawal.json', '/iUserForm.json'])
    await platform.steer('faults', { path, status: 500, times: 1 });
  await open(page, platform, 'Isplata na uplatnom mestu');
  await expect(page.locator('qz-shop-map li').getByText('Korvan Zeleni venac')).toBeVisible();
  await platform.steer('faults', { path: '/withdrawalRequest.html', how: 'lose', times: 1 });
  await ask(page, '400');
  await expect(page.getByText('400,00 RSD')).toBeVisible();
  await expect(page.locator('qz-withdrawal-request')).toContainText('među vašim obaveštenjima');
  expect(await booksOf(platform)).toEqual([12_500, 400]);

  await platform.steer('faults', { path: '/withdrawalCancel.json', how: 'lose', times: 1 });
  await cancelButton(page).click();
  await expect(sendButton(page)).toBeVisible();
  await expect(alertOf(page)).toHaveCount(0);

  await ask(page, '400');
  await read(page);
  await expect(page.locator('qz-withdrawal-request')).toContainText(/Kod: ?\d{6}/);
  expect(await booksOf(platform)).toEqual([12_500, 400]);
});

test('a cash point pays what it has in its till', async ({ page, platform }) => {
  await open(page, platform, 'Isplata na depozitronu');
  await page.getByLabel('Za isplatu').fill('300');
  await sendButton(page).click();
  const points = page.locator('qz-ackrila-locations-modal');
  await points.getByLabel('Depozitron Centar, Makedonija 3, Skopje').check();
  await points.getByRole('button', { name: 'U redu' }).click();
  await sendButton(page).click();
  await read(page);
  await expect(page.getByText('Mesto isplate: Depozitron Centar, Makedonija 3, Skopje')).toBeVisible();
  expect(await booksOf(platform)).toEqual([12_500, 300]);
  await cancelButton(page).click();
  await read(page);
  await expect(sendButton(page)).toBeVisible();
  expect(await booksOf(platform)).toEqual([12_500, 0]);
});

test('whoever must prove his identity first is led there', async ({ page, platform }) => {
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
  expect(await booksOf(platform)).toEqual([12_200, 0]);

  await platform.steer('accounts/ana/status', { documentStatus: 0 });
  await pay();
  await page.getByRole('button', { name: 'Kliknite ovde' }).click();
  await expect(page).toHaveURL('/sr/profil-potvrda-identiteta');
  expect(await booksOf(platform)).toEqual([12_200, 0]);
});

test('nobody pays out the money of a user whom another tab has just logged in', async ({
  page,
  platform,
}) => {
  await open(page, platform, 'Isplata na uplatnom mestu');
  await page.getByLabel('Za isplatu').fill('300');
  await page.getByLabel('Odgovor na tajno pitanje').fill('luna');
  const other = await page.context().newPage();
  await other.goto('/manifest.webmanifest');
  // The screen still shows the first one while it finds out who has come, and long after it gives up waiting.
  await platform.steer('faults', { path: '/iUserInfo.json', delay: 4000 });
  await logInUnseen(other, platform, 'boris');
  await page.waitForRequest(/iUserInfo/);
  let isSent = false;
  page.on('request', (request) => (isSent ||= request.url().includes('withdrawalRequest')));
  await sendButton(page).click();
  await expect(page).toHaveURL('/sr/pocetna', { timeout: 30_000 });
  expect(isSent).toBe(false);
});
