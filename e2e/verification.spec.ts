import { type Page, devices } from '@playwright/test';
import qrCode from 'qrcode';
import { qrPath } from '../src/app/shared-ui/qr-code/qr-path.ts';
import { acceptCookies, openPageAs, logIn } from './account.ts';
import { type TestPlatform, expect, waitForSubscription, test } from './platform-fixture.ts';

const PHONE = { width: 390, height: 844 };
const DESKTOP = { width: 1600, height: 900 };
const PAYOUT = '/sr/isplata/isplata-na-tekuci-racun';

const dialog = (page: Page) => page.locator('ion-modal').last();
const alert = (page: Page) => page.getByRole('alertdialog');

/** Opens the page as this user and waits until they can receive push messages. */
async function openResultsAs(page: Page, platform: TestPlatform, username: string): Promise<void> {
  await openPageAs(page, platform, username, '/sr/rezultati');
  await waitForSubscription(platform, username);
}

const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(`korvan/${name}`)!) as string, key);

/**
 * Returns the URL that a phone's camera reads from the page, and checks that the QR code contains exactly this.
 */
async function readQrCode(page: Page, path: string): Promise<string> {
  const code = dialog(page).locator('qz-qr-code path');
  await code.waitFor();
  const [token, utkn] = await Promise.all(['auth-token', 'utkn'].map((key) => stored(page, key)));
  const address = `${new URL(page.url()).origin}${path}?token=${token}&utkn=${utkn}`;
  const { modules } = qrCode.create(address, { errorCorrectionLevel: 'L' });
  await expect(code).toHaveAttribute('d', qrPath(modules).path);
  return address;
}

for (const [name, viewport] of Object.entries({ phone: PHONE, desktop: DESKTOP })) {
  test.describe(`on a ${name}`, () => {
    test.use({ viewport });

    test('opens deposits again after a blocked user has answered the questionnaire', async ({
      page,
      platform,
    }) => {
      await openPageAs(page, platform, 'aml', '/sr/uplata/tizi');
      await expect(page).toHaveURL('/sr/pocetna');
      await dialog(page).getByRole('button', { name: 'Pošalji' }).click();
      await expect(dialog(page).getByRole('alert')).toHaveText('Izaberite bar jedan odgovor.');

      await dialog(page).getByLabel('Drugo').check();
      await expect(dialog(page).getByRole('alert')).toBeHidden();
      await dialog(page).getByRole('textbox', { name: 'Poreklo novca' }).fill('Kup!');
      await dialog(page).getByRole('button', { name: 'Pošalji' }).click();
      await expect(dialog(page).getByRole('alert')).toContainText('najmanje 5 slova');
      await dialog(page).getByLabel('Ušteđevina').check();
      await expect(dialog(page).getByRole('textbox')).toBeHidden();

      const sent = page.waitForRequest((request) => request.url().includes('/aml/sendConsent.json'));
      await dialog(page).getByRole('button', { name: 'Pošalji' }).click();
      expect((await sent).postDataJSON()).toMatchObject({ consentData: 'Ušteđevina, Drugo' });
      await expect(dialog(page).locator('button[aria-busy="true"]')).toBeDisabled();
      await expect(dialog(page)).toContainText('Vaš nalog je ponovo otvoren za igru');
      await dialog(page).getByRole('button', { name: 'U redu' }).click();
      await expect(dialog(page)).toBeHidden();
      await page.goto('/sr/uplata/tizi');
      await expect(page.getByRole('heading', { name: 'Tizi novčanik' })).toBeVisible();
      await expect(page).toHaveURL('/sr/uplata/tizi');
    });

    test('says why the identity cannot be checked, and keeps the withdrawal closed', async ({
      page,
      platform,
    }) => {
      await platform.steer('faults', { path: 'isUserIsAllowedToVerify', status: 406 });
      await openPageAs(page, platform, 'unverified', PAYOUT);
      await expect(dialog(page)).toContainText('Obratite se korisničkoj podršci');
      await expect(dialog(page).locator('qz-qr-code')).toHaveCount(0);
      await expect(page).toHaveURL('/sr/pocetna');
    });

    test('keeps the withdrawal closed if the platform does not say which documents are missing', async ({
      page,
      platform,
    }) => {
      await platform.steer('faults', { path: 'isProofOfBankAccountRequired', how: 'drop' });
      await openPageAs(page, platform, 'address', PAYOUT);
      await alert(page).getByRole('button', { name: 'OK' }).click();
      await expect(page).toHaveURL('/sr/pocetna');
    });
  });
}

test('opens the home page with one questionnaire when a user is blocked during the visit', async ({
  page,
  platform,
}) => {
  await openResultsAs(page, platform, 'ana');
  await platform.steer('accounts/ana/status', { amlBlocked: true });
  await expect(dialog(page).getByRole('heading', { name: 'Poreklo novca' })).toBeVisible();
  await expect(page).toHaveURL('/sr/pocetna');
  await platform.steer('accounts/ana/status', { amlBlocked: true });
  await platform.steer('accounts/ana/status', { amlBlocked: false });
  await expect(dialog(page)).toContainText('Vaš nalog je ponovo otvoren za igru');
  await expect(page.locator('ion-modal')).toHaveCount(1);
});

test('continues the identity check of a desktop on a phone, and opens the withdrawal on both', async ({
  page,
  platform,
  browser,
}) => {
  await page.setViewportSize(DESKTOP);
  await openPageAs(page, platform, 'undocumented', PAYOUT);
  const address = await readQrCode(page, '/sr/incode-verification');
  await waitForSubscription(platform, 'undocumented');

  const context = await browser.newContext({ viewport: PHONE, serviceWorkers: 'block' });
  const phone = await context.newPage();
  await phone.goto(address);
  await phone.getByRole('button', { name: 'Država Srbija' }).click();
  await expect(phone.getByRole('slider', { name: 'Država' })).toHaveAttribute('aria-valuetext', 'Srbija');
  await phone.getByRole('button', { name: 'Otkaži' }).click();
  await phone.getByRole('button', { name: 'Dalje' }).click();
  await expect(alert(phone)).toContainText('Vodimo vas na stranicu za proveru');
  await phone.getByRole('link', { name: 'Sve je u redu' }).click();
  await expect(phone).toHaveURL('/sr/user-payments');
  await phone.goto(PAYOUT);
  await expect(phone).toHaveURL(PAYOUT);
  await context.close();

  await expect(dialog(page)).toBeHidden();
  await page.goto(PAYOUT);
  await expect(page).toHaveURL(PAYOUT);
});

test('continues an unfinished registration with the identity check, and says if the check fails', async ({
  page,
  platform,
}) => {
  await openResultsAs(page, platform, 'newcomer');
  await page.getByRole('button', { name: '0,00', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Dalje' })).toBeEnabled();
  await expect(page).toHaveURL('/sr/incode-verification');
  const status = { notificationType: 'ICUSER_IDENTIFICATION_STATUS_CHANGE' };
  await platform.steer('notifications/newcomer', { ...status, data: { identificationStatus: 3 } });
  await expect(alert(page)).toContainText('Identitet nije potvrđen');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await platform.steer('accounts/newcomer/status', { identificationStatus: 2 });
  await expect(page).toHaveURL('/sr/zavrsi-registraciju');
  await page.goBack();
  await expect(page).toHaveURL('/sr/rezultati');
});

test('shows the identity check when the user goes back to it after the login', async ({ page }) => {
  await page.goto('/sr/incode-verification');
  await acceptCookies(page);
  await page.getByRole('status').getByRole('button', { name: 'Prijavi se' }).click();
  await logIn(page, 'unverified');
  await expect(page).toHaveURL('/sr/pocetna');
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Dalje' })).toBeEnabled();
});

test('asks for documents, and opens the withdrawal after they have been accepted', async ({
  page,
  platform,
}) => {
  await openPageAs(page, platform, 'bank-account', PAYOUT);
  await expect(page).toHaveURL('/sr/proof-of-bank-account');
  await page.getByRole('button', { name: 'Bankovna kartica' }).click();
  await page.getByRole('link', { name: 'Pošalji na pregled' }).click();
  await expect(page).toHaveURL('/sr/user-payments');
  await page.goto(PAYOUT);
  await expect(alert(page)).toContainText('Vaša dokumenta se proveravaju');

  await waitForSubscription(platform, 'bank-account');
  await platform.steer('accounts/bank-account/status', { documentStatus: 1 });
  await expect.poll(() => stored(page, 'iuser-info')).toMatchObject({ documentStatus: 1 });
  await page.goto(PAYOUT);
  await expect(page).toHaveURL(PAYOUT);
});

test('shows the QR code for the proof of address on a desktop', async ({ page, platform }) => {
  await page.setViewportSize(DESKTOP);
  await openPageAs(page, platform, 'address', PAYOUT);
  await expect(dialog(page).getByRole('heading', { name: 'Dokaz o adresi' })).toBeVisible();
  await readQrCode(page, '/sr/proof-of-address');
});

test.describe('login by face', () => {
  test.use({ userAgent: devices['Pixel 7'].userAgent });

  test.beforeEach(async ({ page }) => {
    await page.goto('/sr/prijava');
    await page.getByRole('button', { name: 'Prijava licem' }).click();
  });

  test('logs the user in', async ({ page }) => {
    await page.getByRole('button', { name: 'Foto' }).click();
    await expect(page).toHaveURL('/sr/pocetna');
    await expect(page.getByRole('button', { name: '12.500,00' })).toBeVisible();
  });

  test('says why a user was rejected, and offers the login by password', async ({ page }) => {
    await page.getByRole('textbox', { name: 'Face' }).fill('inactive');
    await page.getByRole('button', { name: 'Foto' }).click();
    await alert(page).getByText('Nalog još nije aktiviran').waitFor();
    await alert(page).getByRole('button', { name: 'OK' }).click();
    await page.getByRole('status').getByRole('button', { name: 'Prijavi se' }).click();
    await expect(page).toHaveURL('/sr/prijava');
  });
});
