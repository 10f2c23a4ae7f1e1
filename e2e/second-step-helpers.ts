import type { Page } from '@playwright/test';
import { alertOf } from './bet-slip-helpers.ts';
import { expect } from './platform-fixture.ts';
import { fieldOf } from './registration-helpers.ts';

/** The details of a new player, by the labels of the fields. */
export const USER_DETAILS = {
  City: 'Novi Sad',
  'Postal code': '21000',
  Street: 'Dunavska',
  Number: '14a',
  'ID card number': '000000123',
} as const;

/** Contains the date of birth, 23 April 1995. */
export const PERSONAL_NUMBER = '2304995715003';

/** Returns the field with exactly this label. */
export const field = (page: Page, name: string) =>
  page.locator('qz-finish-registration').getByRole('textbox', { name, exact: true });

export async function fillIn(page: Page, values: Readonly<Record<string, string>>): Promise<void> {
  for (const [name, value] of Object.entries(values)) await field(page, name).fill(value);
}

export async function confirm(page: Page): Promise<void> {
  await page.locator('qz-finish-registration').getByRole('button', { name: 'Confirm' }).click();
}

/**
 * Completes the second step of the registration in any edition: fills in the fields that exist, and chooses the
 * first option of each list.
 */
export async function finishRegistration(page: Page, password: string): Promise<void> {
  const form = page.locator('qz-finish-registration form');
  await expect(form).toBeVisible();
  const [, phoneNumber = ''] = /\((.+)\)/.exec(await form.locator('.hint').innerText())!;
  const written = {
    personalNumber: PERSONAL_NUMBER,
    city: USER_DETAILS.City,
    zip: USER_DETAILS['Postal code'],
    street: USER_DETAILS.Street,
    streetNumber: USER_DETAILS.Number,
    idNumber: USER_DETAILS['ID card number'],
    questionAnswer: 'Žuća',
    phoneNumber,
    password,
  };
  for (const [name, text] of Object.entries(written)) {
    const field = fieldOf(form, name);
    if ((await field.count()) && (await field.isEnabled())) await field.fill(text);
  }
  for (const choice of await form.locator('.choice:enabled').all()) {
    if (await choice.innerText()) continue;
    await choice.click();
    await page.locator('ion-modal').locator('.qz-main-button, .list button').first().click();
    await expect(choice).not.toBeEmpty();
  }
  await form.locator('button[type="submit"]').click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(form).toHaveCount(0);
}
