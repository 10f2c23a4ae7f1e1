import type { Page } from '@playwright/test';
import { expect, test } from './platform-fixture.ts';

const card = (page: Page) => page.locator('qz-login');

async function logIn(page: Page, username: string, password = 'korvan123'): Promise<void> {
  await card(page).getByRole('textbox', { name: 'E-mail' }).fill(username);
  await card(page).getByRole('textbox', { name: 'Lozinka' }).fill(password);
  await card(page).getByRole('button', { name: 'Prijavi se' }).click();
}

for (const view of [
  { name: 'a phone’s page', width: 390, height: 844 },
  { name: 'a desktop’s dialog', width: 1600, height: 900 },
]) {
  test.describe(`on ${view.name}`, () => {
    test.use({ viewport: { width: view.width, height: view.height } });

    test.beforeEach(async ({ page }) => {
      await page.goto('/');
      await page.locator('qz-nav-top').getByRole('button', { name: 'Prijava' }).last().click();
      await expect(card(page)).toBeVisible();
      await expect(page).toHaveURL('/sr/prijava');
    });

    test('a user logs in, sees the balance, and leaves nothing behind', async ({ page }) => {
      await logIn(page, 'ana');
      await expect(page).toHaveURL('/sr/pocetna');
      await expect(card(page)).toBeHidden();
      await expect(page.getByText('12.500,00 RSD').last()).toBeVisible();

      await page.getByRole('button', { name: 'Odjavi se' }).last().click();
      await expect(page.getByText('12.500,00 RSD')).toHaveCount(0);
      expect(await page.evaluate(() => localStorage.getItem('korvan/iuser-info'))).toBe('null');
      expect(await page.evaluate(() => localStorage.getItem('korvan/auth-token'))).toBe('null');
    });

    test('a wrong password gets its message and loses nothing of what was typed', async ({ page }) => {
      await logIn(page, 'ana', 'wrong');
      await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
      await expect(card(page).getByRole('textbox', { name: 'E-mail' })).toHaveValue('ana');
      await logIn(page, 'ana');
      await expect(page).toHaveURL('/sr/pocetna');
    });
  });
}

test('Enter pressed twice logs in once', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/loginProcess', delay: 500 });
  const logins: string[] = [];
  page.on('request', (request) => request.url().includes('/loginProcess') && logins.push(request.url()));
  await page.goto('/sr/prijava');
  await card(page).getByRole('textbox', { name: 'E-mail' }).fill('ana');
  await card(page).getByRole('textbox', { name: 'Lozinka' }).fill('korvan123');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/sr/pocetna');
  expect(logins).toHaveLength(1);
});

test('a platform that fails frees the form', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/loginProcess', how: 'drop' });
  await page.goto('/sr/prijava');
  await logIn(page, 'ana');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await expect(card(page).getByRole('button', { name: 'Prijavi se' })).toBeEnabled();
});
