import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

const scanner = '.odds-scanner';

test('finds a live match with the camera, and says so if there is none', async ({ page }) => {
  await page.goto('/en/search');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.getByRole('button', { name: 'Point your camera' }).click();
  await expect(page).toHaveURL('/en/search/snap');
  await page.getByRole('button', { name: 'A wall' }).click();
  const dialog = page.locator('ion-modal');
  await expect(dialog).toBeVisible();
  await dialog.getByRole('button').first().click();
  await expect(page).toHaveURL('/en/search');

  await page.getByRole('button', { name: 'Point your camera' }).click();
  await page.getByRole('button', { name: 'A match on television' }).click();
  await expect(page.locator('qz-live-match-special')).toBeVisible();
  await expect(page.locator(scanner)).toHaveCount(0);
});

test('shows only one scanner if the user leaves and returns before it has loaded', async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: '/odds-scanner/scanner.js', delay: 4000 });
  await page.goto('/en/live-betting');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.goto('/en/search/snap');
  await expect(page.locator('qz-snap-odds-page')).toBeVisible();
  await page.locator('qz-snap-odds-page qz-back-button').click();
  await expect(page).not.toHaveURL(/snap/);
  await page.goBack();
  await expect(page).toHaveURL(/snap/);
  await expect(page.locator(scanner)).toHaveCount(1);
  await page.waitForTimeout(500);
  await expect(page.locator(scanner)).toHaveCount(1);
});
