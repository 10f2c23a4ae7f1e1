import type { Locator, Page } from '@playwright/test';
import { acceptCookies, openPageAs, logInWithoutForm, switchUserSlowly } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { openLoggedIn, balanceOf, openPaymentMethod } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ showcase: true });

/** Returns the page that a payment method opens in a new window. */
async function openPopup(page: Page, tap: () => Promise<void>): Promise<Page> {
  const [window] = await Promise.all([page.waitForEvent('popup'), tap()]);
  return window;
}

const PAYMENT_METHODS: Readonly<Record<string, (page: Page) => Promise<Page>>> = {
  'Instant plaćanje': async (page) => {
    const form = page.locator('qz-spine-pay form');
    await form.getByLabel('Iznos').fill('100');
    await form.getByRole('checkbox').check();
    return openPopup(page, () => form.getByRole('button', { name: 'Plati' }).click());
  },
  'Tizi novčanik': (page) => openPopup(page, () => page.getByRole('button', { name: 'Plati' }).click()),
  'T-cash novčanik': (page) => openPopup(page, () => page.getByRole('link', { name: 'Aktiviraj' }).click()),
  'QR kod': async (page) => {
    const code = page.getByRole('img', { name: 'QR' });
    await expect(code).toBeVisible();
    const [token] = await Promise.all([
      // Read the body at once: the browser doesn't keep it for long.
      page.waitForResponse('**/qrdeposit/generate.json*').then((response) => response.json()),
      page.getByRole('button', { name: 'Napravi nov kod' }).click(),
    ]);
    await expect(code).toBeVisible();
    const terminal = await page.context().newPage();
    await terminal.goto(token.string);
    return terminal;
  },
};

test('credits a payment on a third-party page, and only once', async ({ page, platform }) => {
  await openPageAs(page, platform, 'ana', '/sr/user-payments');
  await acceptCookies(page);
  let balance = 12_500;
  for (const [method, open] of Object.entries(PAYMENT_METHODS)) {
    // Open the pages from the menu. Starting the client for each of them could exceed the timeout on a busy
    // machine.
    await page.locator('qz-user-payments-page').getByRole('link', { name: method, exact: true }).click();
    const outside = await open(page);
    const amount = outside.locator('input[name=amount]');
    await outside.getByRole('button', { name: 'Plati' }).waitFor();
    if (await amount.count()) await amount.fill('100');
    await outside.getByRole('button', { name: 'Plati' }).click();
    balance += 100;
    await expect.poll(() => balanceOf(platform, 'ana'), { message: method }).toBe(balance);
    await outside.close();
    await page.getByRole('button', { name: 'Nazad' }).filter({ visible: true }).click();
  }
});

test('says that users have reached their own limit, both for terminals and for bank cards', async ({
  page,
  platform,
}) => {
  await page.goto('/manifest.webmanifest');
  const { 'auth-token': token } = await logInWithoutForm(page, platform, 'ana');
  await fetch(`${platform.url}/vudo/profile/changeLimit.json?period=d&type=d&value=1`, {
    headers: { 'x-auth-token': token! },
  });
  const words = 'limit that you have set';
  await page.goto('/en/bank-payin/qr-deposit');
  await expect(page.getByRole('alert')).toContainText(words);

  await page.goto('/en/bank-payin/card-payment');
  await page.getByLabel('Deposit').fill('500');
  await page.getByRole('checkbox').check();
  await page.locator('qz-send-button').getByRole('button').click();
  await expect(alertOf(page)).toContainText(words);
});

test('shows the whole QR code and the whole amount on a small phone', async ({ page, platform }) => {
  const rightOf = (part: Locator) => part.evaluate((element) => element.getBoundingClientRect().right);
  await page.setViewportSize({ width: 320, height: 640 });
  await openPageAs(page, platform, 'ana', '/sr/uplata/qr-uplata');
  const code = page.getByRole('img', { name: 'QR' });
  expect(await rightOf(code)).toBeLessThanOrEqual(await rightOf(page.locator('qz-qr-deposit-payin form')));

  await page.goto('/sr/uplata/all-secure');
  const amount = page.getByLabel('Iznos uplate');
  await amount.fill('100000');
  await amount.blur();
  await expect(amount).toHaveValue('100000,00');
  const hiddenWidth = await amount.evaluate((field) => field.scrollWidth - field.clientWidth);
  expect(hiddenWidth).toBe(0);
});

test('creates no terminal code for a user who has just logged in in another tab', async ({
  page,
  platform,
}) => {
  await openLoggedIn(page, platform, '/sr/uplata/qr-uplata');
  const code = page.locator('qz-qr-deposit-payin-page qz-qr-code');
  await expect(code).toBeVisible();
  const showNewUser = await switchUserSlowly(page, platform, 'boris');
  const codes: string[] = [];
  page.on('request', (request) => codes.push(...(request.url().match(/qrdeposit.generate/) ?? [])));
  await page.locator('qz-qr-deposit-payin-page button[type=submit]').click();
  showNewUser();
  await expect(page).toHaveURL('/sr/pocetna');
  expect(codes).toEqual([]);
});

test('starts no payment for a user who has just logged in in another tab', async ({ page, platform }) => {
  await openLoggedIn(page, platform);
  await openPaymentMethod(page, 'Instant plaćanje');
  const form = page.locator('qz-spine-pay form');
  await form.getByLabel('Iznos').fill('100');
  await form.getByRole('checkbox').check();
  const showNewUser = await switchUserSlowly(page, platform, 'boris');
  let isOpened = false;
  page.on('popup', () => (isOpened = true));
  await form.getByRole('button', { name: 'Plati' }).click();
  showNewUser();
  await expect(page).toHaveURL('/sr/pocetna');
  expect(isOpened).toBe(false);
});
