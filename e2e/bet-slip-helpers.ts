import type { Locator, Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

export interface PlatformRecords {
  readonly tickets: readonly {
    readonly uuid: string;
    readonly code: string;
    readonly username: string | null;
    readonly stake: number;
    readonly state: string;
    readonly win: number;
  }[];
  readonly balances: Readonly<Record<string, { readonly balance: number }>>;
}

export const fetchRecords = (platform: TestPlatform) =>
  platform.steer('tickets/books') as Promise<PlatformRecords>;

export const slip = (page: Page) => page.locator('qz-bet-slip');
export const playButton = (page: Page) => slip(page).locator('.ticket-payin-btn');
/** Returns the topmost alert, because the one before it may still be closing. */
export const alertOf = (page: Page) => page.getByRole('alertdialog').last();

/** The odds button for the home team in a row of the top matches. */
export const homeOdd = (page: Page, row: number): Locator =>
  page.locator('qz-es-match-top').nth(row).locator('qz-odd button').first();

export async function openTopMatches(page: Page, platform: TestPlatform, username = 'ana'): Promise<void> {
  await openPageAs(page, platform, username, '/en/sport-betting/top-matches');
  await acceptCookies(page);
  await expect(homeOdd(page, 0)).toBeVisible();
}

/** Opens the bet slip on a phone. On a desktop it is always visible. */
export async function openSlip(page: Page): Promise<void> {
  const menu = page.locator('ion-menu.ticket-menu');
  // On a phone, the slip is rendered when it is opened.
  await expect(menu.or(slip(page)).first()).toBeAttached();
  if (await menu.count())
    await menu.evaluate((element) => (element as unknown as { open(): Promise<boolean> }).open());
  await expect(playButton(page)).toBeVisible();
}

/** Lets the user bet even if an odd changes before the bet arrives. */
export const acceptChanges = (page: Page) =>
  slip(page).getByRole('switch', { name: 'Accept changed odds' }).check();

/** Pays in the bet on the slip. */
export async function payIn(page: Page): Promise<void> {
  await acceptChanges(page);
  await playButton(page).click();
  await expect(alertOf(page)).toContainText('Good luck!');
}
