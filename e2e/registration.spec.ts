import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs, logIn, openLogin, switchUserSlowly } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { expect, test } from './platform-fixture.ts';
import { NEWCOMER, fieldOf, fillIn, lastMailTo, register, registration } from './registration-helpers.ts';

const confirm = (page: Page) => registration(page).getByRole('button', { name: 'Potvrdi' });
const errorOf = (page: Page, name: string) =>
  page
    .locator('qz-text-field')
    .filter({ has: fieldOf(page, name) })
    .getByRole('alert');

for (const [where, viewport, captcha] of [
  ['phone', { width: 390, height: 844 }, 'invisible'],
  ['desktop', { width: 1600, height: 900 }, 'checkbox'],
] as const) {
  test(`on a ${where}, registers a new user, activates the account and logs in`, async ({
    page,
    platform,
  }) => {
    await page.setViewportSize(viewport);
    await platform.steer('instance-parameters', { useV3Recaptcha: String(captcha === 'invisible') });
    await page.goto('/');
    await openLogin(page);
    await page.locator('qz-login').getByRole('button', { name: 'Registruj se' }).click();
    await register(page, platform);
    await logIn(page, NEWCOMER.email, NEWCOMER.password);
    await expect(page.locator('qz-login')).toBeHidden();
    await expect(page.getByText('0,00').filter({ visible: true }).first()).toBeVisible();
  });
}

test('shows errors next to their fields at once, and sends nothing until all fields are valid', async ({
  page,
}) => {
  await page.goto('/sr/registracija');
  await fillIn(page, { ...NEWCOMER, email: 'Ana @Example.com' as never });
  await expect(fieldOf(page, 'email')).toHaveValue('ana@example.com');
  await expect(errorOf(page, 'email')).toHaveText('Nalog sa ovim e-mailom već postoji.');
  await expect(confirm(page)).toBeDisabled();
  await fieldOf(page, 'email').fill('nova@example.com');
  await expect(errorOf(page, 'email')).toHaveCount(0);
  await expect(errorOf(page, 'reEmail')).toHaveText('E-mail adrese se razlikuju');
  await fieldOf(page, 'reEmail').fill('nova@example.com');

  await fieldOf(page, 'password').fill('kratka');
  await expect(errorOf(page, 'password')).toContainText('najmanje 8 znakova');
  await expect(errorOf(page, 'rePassword')).toHaveText('Lozinke se razlikuju');
  for (const name of ['password', 'rePassword']) await fieldOf(page, name).fill(NEWCOMER.password);
  await expect(confirm(page)).toBeEnabled();
  await registration(page).getByRole('checkbox', { name: '18 godina' }).uncheck();
  await expect(confirm(page)).toBeDisabled();
});

test('keeps the form when the user looks elsewhere or the connection is lost, but stores none of it', async ({
  page,
  platform,
}) => {
  await page.goto('/');
  await acceptCookies(page);
  await openLogin(page);
  await page.locator('qz-login').getByRole('button', { name: 'Registruj se' }).click();
  await fillIn(page);
  const expectComplete = async () => {
    for (const [name, text] of Object.entries(NEWCOMER)) await expect(fieldOf(page, name)).toHaveValue(text);
    await expect(registration(page).getByRole('checkbox', { checked: true })).toHaveCount(3);
  };
  await registration(page).getByRole('button', { name: 'Opšti uslovi' }).click();
  await expect(page.frameLocator('ion-modal iframe').getByRole('heading')).toHaveText('Opšti uslovi');
  // On a phone, going back first closes the terms, and only the next time leaves the page.
  await page.goBack();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expectComplete();
  await page.goBack();
  await expect(registration(page)).toHaveCount(0);
  await page.goForward();
  await expectComplete();

  // Without a connection, the checks of the fields get no response either.
  await platform.steer('faults', { path: '/register/', how: 'drop' });
  await fieldOf(page, 'password').fill('lozinka1234');
  await fieldOf(page, 'password').fill(NEWCOMER.password);
  await confirm(page).click();
  await expect(registration(page).locator('form').getByRole('alert')).toContainText('Nema odgovora');
  await expectComplete();

  await platform.steer('reset');
  await confirm(page).click();
  await expect(alertOf(page)).toContainText('Poslali smo vam e-mail');
  const stored = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage, document.cookie]));
  for (const text of Object.values(NEWCOMER)) expect(stored).not.toContain(text);
});

test('replaces a forgotten password by e-mail, and changes it again in the account', async ({
  page,
  platform,
}) => {
  await page.goto('/');
  await acceptCookies(page);
  await openLogin(page);
  await page.getByRole('button', { name: 'Zaboravili ste lozinku?' }).click();
  await fieldOf(page, 'email').fill('ana@example.com');
  await page.locator('qz-reset-password-page').getByRole('button', { name: 'OK' }).click();
  await expect(alertOf(page)).toContainText('poslali smo vam vezu');
  await page.goto((await lastMailTo(platform, 'ana@example.com')).page);
  for (const name of ['newPassword', 'reNewPassword']) await fieldOf(page, name).fill('druga12345');
  await page.getByRole('button', { name: 'Sačuvaj' }).click();
  await page.getByRole('link').click();
  await logIn(page, 'ana', 'druga12345');
  await expect(page.getByText('12.500,00').last()).toBeVisible();

  await page.goto('/sr/izmena-lozinke');
  const change = async (password: string) => {
    const typed = { password, newPassword: 'treca12345', reNewPassword: 'treca12345' };
    for (const [name, text] of Object.entries(typed)) await fieldOf(page, name).fill(text);
    await page.locator('qz-change-password-page').getByRole('button', { name: 'Sačuvaj' }).click();
  };
  await change('korvan123');
  await expect(alertOf(page)).toContainText('Lozinka nije ispravna');
  await alertOf(page).getByRole('button', { name: 'Ok' }).click();
  await platform.steer('faults', { path: '/changePasswordForm', status: 503, times: 1 });
  await change('druga12345');
  await expect(alertOf(page)).toContainText('ne znamo da li je lozinka promenjena');
  await alertOf(page).getByRole('button', { name: 'Ok' }).click();
  await expect(fieldOf(page, 'newPassword')).toHaveValue('treca12345');
  await change('druga12345');
  await expect(alertOf(page)).toContainText('Lozinka je promenjena');
  await alertOf(page).getByRole('button', { name: 'Ok' }).click();
  await expect(fieldOf(page, 'newPassword')).toHaveValue('');
});

test('does not change the password of a user who has just logged in in another tab', async ({
  page,
  platform,
}) => {
  await openPageAs(page, platform, 'ana', '/sr/izmena-lozinke');
  const typed = { password: 'korvan123', newPassword: 'druga12345', reNewPassword: 'druga12345' };
  for (const [name, text] of Object.entries(typed)) await fieldOf(page, name).fill(text);
  const showNewUser = await switchUserSlowly(page, platform, 'boris');
  let isSent = false;
  page.on('request', (request) => (isSent ||= request.url().includes('changePasswordForm')));
  await page.locator('qz-change-password-page').getByRole('button', { name: 'Sačuvaj' }).click();
  showNewUser();
  await expect(page).toHaveURL('/sr/pocetna');
  expect(isSent).toBe(false);
});
