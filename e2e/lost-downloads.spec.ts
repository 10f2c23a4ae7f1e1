import { LATER_SCRIPTS, expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

test('a dialog that the line kept away opens once it is back', async ({ page }) => {
  const lost: string[] = [];
  // So that the dialog is not there already.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'connection', { value: { saveData: true } }),
  );
  await page.goto('/en/home');
  const logIn = page.getByRole('button', { name: 'Log in' });
  await expect(logIn).toBeVisible();
  // It comes with what draws alerts, behind the first screen.
  await expect(page.locator('qz-footer')).toBeVisible();
  await page.waitForLoadState('networkidle');
  await page.route(LATER_SCRIPTS, (route) => {
    lost.push(route.request().url());
    return route.abort();
  });
  await logIn.click();
  await expect(page.getByRole('alertdialog')).toContainText('could not be opened', { timeout: 10_000 });
  expect(lost).not.toEqual([]);
  await page.unroute(LATER_SCRIPTS);
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await logIn.click();
  await expect(page.getByRole('dialog', { name: 'Log in' })).toBeVisible();
});

test('a page opens although its first download and a piece of its bar fail', async ({ page }) => {
  const failed = new Set<string>();
  await page.route(LATER_SCRIPTS, (route) => {
    const address = route.request().url();
    if (failed.has(address)) return route.continue();
    failed.add(address);
    return route.abort();
  });
  await page.goto('/en/home');
  await expect(page.getByRole('heading', { name: 'Top matches' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});
