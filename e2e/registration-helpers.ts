import type { Locator, Page } from '@playwright/test';
import { alertOf } from './bet-slip-helpers.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

export const NEWCOMER = {
  firstname: 'Nova',
  lastname: 'Osoba',
  email: 'nova@example.com',
  password: 'lozinka123',
} as const;

export const registration = (page: Page) => page.locator('qz-registration-page');

/** Finds a field of any form, in any language, by its name in the platform's records. */
export const fieldOf = (container: Page | Locator, name: string) =>
  container.locator(`input[name="${name}"]:visible`);

/** Fills in the first form of the registration without sending it. */
export async function fillIn(page: Page, user: typeof NEWCOMER = NEWCOMER): Promise<void> {
  const { email, password } = user;
  for (const [name, text] of Object.entries({ ...user, reEmail: email, rePassword: password }))
    await fieldOf(registration(page), name).fill(text);
  // The captcha's checkbox, if there is one, is loaded with a separate script.
  if (await page.locator('qz-captcha:not([hidden])').count())
    await expect(page.locator('qz-captcha').getByRole('checkbox')).toBeVisible();
  for (const box of await registration(page).getByRole('checkbox').all()) await box.check();
}

/** Returns the last e-mail sent to this address: the page that it links to, and a code if one is needed. */
export async function lastMailTo(platform: TestPlatform, address: string) {
  return (await platform.steer(`mails/${address}`)) as { readonly page: string; readonly code?: string };
}

/** Registers with the open form, confirms the e-mail address, and continues to the login. */
export async function register(page: Page, platform: TestPlatform): Promise<void> {
  await fillIn(page);
  await registration(page).locator('button[type="submit"]').last().click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(registration(page)).toHaveCount(0);
  await page.goto((await lastMailTo(platform, NEWCOMER.email)).page);
  await alertOf(page).getByRole('button').last().click();
  await expect(page.locator('qz-login')).toBeVisible();
}
