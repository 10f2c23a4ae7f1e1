import type { Page } from '@playwright/test';
import { acceptCookies, logIn, logInWithoutForm, logOut, openLogin } from './account.ts';
import { expect, test, waitForSubscription } from './platform-fixture.ts';

const card = (page: Page) => page.locator('qz-login');
const alert = (page: Page) => page.getByRole('alertdialog');
const username = (page: Page) => card(page).getByRole('textbox', { name: 'E-mail' });

const phone = { width: 390, height: 844 };
const desktop = { width: 1600, height: 900 };

for (const [where, viewport] of [
  ['a phone’s page', phone],
  ['a desktop’s dialog', desktop],
] as const) {
  test(`on ${where}, logs in, shows the balance, and removes the user's data on logout`, async ({ page }) => {
    await page.setViewportSize(viewport);
    await page.goto('/sr/rezultati');
    await openLogin(page);
    await expect(page).toHaveURL('/sr/prijava');
    await logIn(page, 'ana');
    await expect(page).toHaveURL('/sr/pocetna');
    await expect(card(page)).toBeHidden();
    await expect(page.getByText('12.500,00').last()).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('/sr/rezultati');

    await logOut(page);
    await expect(page.getByText('12.500,00')).toHaveCount(0);
    expect(await page.evaluate(() => localStorage.getItem('korvan/iuser-info'))).toBe('null');
    expect(await page.evaluate(() => localStorage.getItem('korvan/auth-token'))).toBe('null');
  });
}

test('shows the balance and opens the push connection even if the offer does not load', async ({
  page,
  platform,
}) => {
  await page.goto('/sr/prijava');
  await waitForSubscription(platform, 'anonymous');
  await platform.steer('faults', { path: '/sports', how: 'hang' });
  await logIn(page, 'ana');
  await expect(page.getByText('12.500,00').last()).toBeVisible();
  await waitForSubscription(platform, 'ana');
});

test('opens the home page if the user logs out while the client is still starting', async ({
  page,
  platform,
}) => {
  await page.setViewportSize(phone);
  await page.goto('/sr/rezultati');
  await acceptCookies(page);
  await logInWithoutForm(page, platform, 'ana');
  await page.goto('/sr/profil', { waitUntil: 'commit' });
  await page.getByRole('button', { name: 'Odjavi se' }).click();
  await expect(page).toHaveURL('/sr/pocetna');
});

test.describe('a rejected login', () => {
  for (const [name, reason] of [
    ['inactive', 'Nalog još nije aktiviran.'],
    ['elsewhere', 'Ovaj nalog je otvoren na našem sajtu u drugoj zemlji.'],
    ['unavailable', 'Server trenutno nije dostupan.'],
    ['excluded', 'Isključeni ste iz igre do 05.01.2030.'],
    ['excluded-for-good', 'Trajno ste isključeni iz igre'],
    ['locked', 'Prijava nije uspela.'],
  ] as const) {
    test(`shows the reason and keeps the username: ${name}`, async ({ page }) => {
      await page.goto('/sr/prijava');
      await logIn(page, name);
      await expect(alert(page)).toContainText(reason);
      await alert(page).getByRole('button', { name: 'OK' }).click();
      await expect(username(page)).toHaveValue(name);
      await logIn(page, 'ana');
      await expect(page).toHaveURL('/sr/pocetna');
    });
  }

  for (const [where, viewport] of [
    ['phone', phone],
    ['desktop', desktop],
  ] as const) {
    test(`offers to set a new password if the old one has expired, on a ${where}`, async ({ page }) => {
      await page.setViewportSize(viewport);
      await page.goto('/');
      await openLogin(page);
      await logIn(page, 'outdated');
      await expect(alert(page)).toContainText('Vaša lozinka je istekla.');
      await alert(page).getByRole('button', { name: 'Nova lozinka' }).click();
      await expect(page).toHaveURL('/sr/resetovanje-lozinke');
      await expect(card(page)).toBeHidden();
    });
  }

  test('shows the error in place of the dialog, and keeps the username for the next try', async ({
    page,
  }) => {
    await page.setViewportSize(desktop);
    await page.goto('/sr/rezultati');
    await openLogin(page);
    await logIn(page, 'ana', 'wrong');
    await expect(alert(page)).toContainText('Prijava nije uspela.');
    await expect(card(page)).toBeHidden();
    await expect(page).toHaveURL('/sr/rezultati');
    await expect(alert(page).getByRole('button', { name: 'OK' })).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(alert(page)).toBeHidden();
    await openLogin(page);
    await expect(username(page)).toHaveValue('ana');
    await page.getByRole('button', { name: 'Zatvori' }).click();
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await openLogin(page);
    await expect(username(page)).toHaveValue('');
    await logIn(page, 'ana');
    await expect(page).toHaveURL('/sr/pocetna');
  });
});

test('moves the focus to the missing field on a phone', async ({ page }) => {
  await page.goto('/sr/prijava');
  await username(page).fill('ana');
  await card(page).getByRole('button', { name: 'Prijavi se' }).click();
  const password = card(page).getByRole('textbox', { name: 'Lozinka' });
  await expect(password).toBeFocused();
  await expect(password).toHaveAccessibleDescription('Popunite ovo polje.');
});

test('opens only one dialog on a double click on a desktop, and closes it with its button', async ({
  page,
}) => {
  await page.setViewportSize(desktop);
  await page.goto('/sr/rezultati');
  await page
    .locator('qz-nav-top')
    .getByRole('button', { name: /^Prijav/ })
    .last()
    .dblclick();
  await expect(username(page)).toBeFocused();
  await page.getByRole('button', { name: 'Zatvori' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL('/sr/rezultati');
});

for (const [name, money, tickets] of [
  ['ana', '12.500,00', 1],
  ['boris', '320,50', 0],
] as const) {
  test(`shows ${tickets} tickets to ${name} after the login from a link sent to Ana`, async ({ page }) => {
    const release = Promise.withResolvers<void>();
    await page.route('**/every-visit-*.js', (route) => release.promise.then(() => route.continue()));
    await page.goto('/sr/prijava/t1/00000000-0000-4000-8000-000000000001');
    await logIn(page, name);
    await expect(page).toHaveURL('/sr/pocetna');
    // The code that shows tickets loads only now.
    release.resolve();
    await expect(page.getByText(money).last()).toBeVisible();
    const dialog = page.locator('qz-played-ticket-modal');
    await expect(dialog).toHaveCount(tickets);
    if (!tickets) return;
    // This ticket does not exist. The dialog says so, and can be closed.
    await expect(dialog).toContainText('Došlo je do greške');
    await dialog.getByRole('button', { name: 'Zatvori' }).click();
    await expect(dialog).toHaveCount(0);
  });
}

test('logs in only once if the user presses Enter twice', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/loginProcess', delay: 500 });
  const logins: string[] = [];
  page.on('request', (request) => request.url().includes('/loginProcess') && logins.push(request.url()));
  await page.goto('/sr/prijava');
  await username(page).fill('ana');
  await card(page).getByRole('textbox', { name: 'Lozinka' }).fill('korvan123');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/sr/pocetna');
  expect(logins).toHaveLength(1);
});

test('lets the user try again if the platform fails', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/loginProcess', how: 'drop' });
  await page.goto('/sr/prijava');
  await logIn(page, 'ana');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(card(page).getByRole('button', { name: 'Prijavi se' })).toBeEnabled();
});

test('shows why the login was rejected, even before the rest of the client has loaded', async ({ page }) => {
  let held = 0;
  await page.route('**/every-visit-*.js', () => void held++);
  await page.goto('/sr/prijava');
  await logIn(page, 'unavailable');
  await expect(alert(page)).toContainText('Server trenutno nije dostupan.');
  await expect.poll(() => held).toBeGreaterThan(0);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
