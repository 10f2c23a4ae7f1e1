import type { Page } from '@playwright/test';
import { answerCookies, logIn, openLogin } from './account.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

export const balanceOf = async (platform: TestPlatform, username: string) =>
  ((await platform.steer(`accounts/${username}/money`)) as { readonly balance: number }).balance;

/** Logs somebody in who has money. */
export async function arrive(page: Page, username = 'ana', money = '12.500,00'): Promise<void> {
  await page.goto('/');
  await answerCookies(page);
  await openLogin(page);
  await logIn(page, username);
  await expect(page.getByText(money).last()).toBeVisible();
}

/** As a phone's user gets there: by the menu of the ways to pay. */
export async function openWay(
  page: Page,
  way: string,
  direction: 'Uplata' | 'Isplata' = 'Uplata',
): Promise<void> {
  await page.goto('/sr/user-payments');
  const menu = page.locator('qz-user-payments-page');
  await menu.getByRole('button', { name: direction, exact: true }).click();
  await menu.getByRole('link', { name: way, exact: true }).click();
}
