import type { Locator, Page } from '@playwright/test';
import { alertOf } from './bet-slip-road.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

export const NEWCOMER = {
  firstname: 'Nova',
  lastname: 'Osoba',
  email: 'nova@example.com',
  password: 'lozinka123',
} as const;

export const registration = (page: Page) => page.locator('qz-registration-page');

/** A field of any form, in every language, by what it is called in the platform's records. */
export const fieldOf = (place: Page | Locator, name: string) =>
  place.locator(`input[name="${name}"]:visible`);

/** All that the first form asks for; it is not sent yet. */
export async function fillIn(page: Page, who: typeof NEWCOMER = NEWCOMER): Promise<void> {
  const { email, password } = who;
  for (const [name, text] of Object.entries({ ...who, reEmail: email, rePassword: password }))
    await fieldOf(registration(page), name).fill(text);
  // The captcha's box, where there is one, comes with a script of its own.
  if (await page.locator('qz-captcha:not([hidden])').count())
    await expect(page.locator('qz-captcha').getByRole('checkbox')).toBeVisible();
  for (const box of await registration(page).getByRole('checkbox').all()) await box.check();
}

/** The last e-mail that somebody got: a page to open, and a code where one is asked for. */
export async function mailTo(platform: TestPlatform, address: string) {
  return (await platform.steer(`mails/${address}`)) as { readonly page: string; readonly code?: string };
}

/** From the open form, past the e-mail, to the login of the new account. */
export async function register(page: Page, platform: TestPlatform): Promise<void> {
  await fillIn(page);
  await registration(page).locator('button[type="submit"]').last().click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(registration(page)).toHaveCount(0);
  await page.goto((await mailTo(platform, NEWCOMER.email)).page);
  await alertOf(page).getByRole('button').last().click();
  await expect(page.locator('qz-login')).toBeVisible();
}
