import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import type { TestPlatform } from './platform-fixture.ts';

export const balanceOf = async (platform: TestPlatform, username: string) =>
  ((await platform.steer(`accounts/${username}/money`)) as { readonly balance: number }).balance;

/** Opens a page as a logged-in user: by default, the list of payment methods. */
export async function openLoggedIn(
  page: Page,
  platform: TestPlatform,
  path = '/sr/user-payments',
  username = 'ana',
): Promise<void> {
  await openPageAs(page, platform, username, path);
  await acceptCookies(page);
}

/** Opens a payment method from the menu, as on a phone. */
export async function openPaymentMethod(
  page: Page,
  method: string,
  direction: 'Uplata' | 'Isplata' = 'Uplata',
): Promise<void> {
  const menu = page.locator('qz-user-payments-page');
  await menu.getByRole('button', { name: direction, exact: true }).click();
  await menu.getByRole('link', { name: method, exact: true }).click();
}
