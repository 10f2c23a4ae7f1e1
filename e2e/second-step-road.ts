import type { Page } from '@playwright/test';

/** What a new player says of himself, by the names of the fields. */
export const PLAYER = {
  City: 'Novi Sad',
  'Postal code': '21000',
  Street: 'Dunavska',
  Number: '14a',
  'ID card number': '000000123',
} as const;

/** Her number says that she was born on 23 April 1995. */
export const PERSONAL_NUMBER = '2304995715003';

/** The field with exactly that name. */
export const field = (page: Page, name: string) =>
  page.locator('qz-finish-registration').getByRole('textbox', { name, exact: true });

export async function fillIn(page: Page, values: Readonly<Record<string, string>>): Promise<void> {
  for (const [name, value] of Object.entries(values)) await field(page, name).fill(value);
}

export async function confirm(page: Page): Promise<void> {
  await page.locator('qz-finish-registration').getByRole('button', { name: 'Confirm' }).click();
}
