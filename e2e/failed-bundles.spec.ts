import type { Page } from '@playwright/test';
import { LATER_SCRIPTS, expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

test('opens a dialog when the connection is back after its code failed to load', async ({ page }) => {
  const lost: string[] = [];
  // Prevents preloading, so that the dialog's code is not there already.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'connection', { value: { saveData: true } }),
  );
  await page.goto('/en/home');
  const logIn = page.getByRole('button', { name: 'Log in' });
  await expect(logIn).toBeVisible();
  // The footer loads after the first screen, together with the code that shows alerts.
  await expect(page.locator('qz-footer')).toBeVisible();
  await page.waitForLoadState('networkidle');
  await page.route(LATER_SCRIPTS, (route) => {
    lost.push(route.request().url());
    return route.abort();
  });
  await logIn.click();
  await expect(page.getByRole('alertdialog')).toContainText('could not be opened');
  expect(lost).not.toEqual([]);
  await page.unroute(LATER_SCRIPTS);
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await logIn.click();
  await expect(page.getByRole('dialog', { name: 'Log in' })).toBeVisible();
});

/** Lets every script except the first one fail to load once. */
async function failScriptsOnce(page: Page): Promise<void> {
  const failed = new Set<string>();
  await page.route(LATER_SCRIPTS, (route) => {
    const address = route.request().url();
    if (failed.has(address)) return route.continue();
    failed.add(address);
    return route.abort();
  });
}

test('opens a page even if its code and a part of its top bar fail to load the first time', async ({
  page,
}) => {
  await failScriptsOnce(page);
  await page.goto('/en/home');
  await expect(page.getByRole('heading', { name: 'Top matches' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('handles an activation link even if the code for it fails to load the first time', async ({ page }) => {
  await failScriptsOnce(page);
  await page.goto('/en/activate-account-with-code/7/x');
  await expect(page.getByRole('alertdialog')).toContainText('activation code');
});
