import type { Locator, Page } from '@playwright/test';
import { trackLayoutShifts } from './layout-shifts.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const DESKTOP = { width: 1600, height: 900 };
const PHONE = { width: 390, height: 844 };

// These tests load whole days with 1,500 matches each, which takes long on a busy machine.
test.describe.configure({ timeout: 120_000 });

const rows = (page: Page) => page.locator('qz-results-match-top');
const scoreIn = (row: Locator) => row.locator('.results-list-current');
const codeIn = async (row: Locator) => (await row.locator('.line span').nth(1).textContent())!;

/** Waits until a day has loaded. This may take longer than the timeout of `expect`. */
const waitForFullList = (page: Page) => rows(page).nth(19).waitFor();

/** Opens the oldest day. At any time of day, all of its matches are over. */
async function openOldResults(page: Page): Promise<void> {
  await page.goto('/sr/rezultati');
  await page.getByRole('button', { name: /^\d\d\.\d\d\.$/ }).click();
  await waitForFullList(page);
}

async function waitForResultsSubscription(platform: TestPlatform): Promise<void> {
  const destination = expect.stringContaining('VUDO_OFFICIAL_RESULTS');
  const subscriptions = expect.arrayContaining([expect.objectContaining({ destination })]);
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([{ subscriptions }]);
}

test('updates the row of a corrected result, also after a reconnect', async ({ page, platform }) => {
  await openOldResults(page);
  const code = await codeIn(rows(page).nth(1));
  const row = rows(page).filter({ hasText: code });
  const others = await rows(page).nth(0).textContent();
  await waitForResultsSubscription(platform);
  await platform.steer(`results/${code}`, { home: { FULLTIME: 17 } });
  await expect(scoreIn(row)).toContainText('17');

  await platform.steer('push/drop');
  await waitForResultsSubscription(platform);
  await platform.steer(`results/${code}`, { status: 2, matchInfo: 'Kiša' });
  await expect(row).toContainText('Odloženo');
  await row.getByRole('button', { name: 'O meču' }).click();
  await expect(row).toContainText('Kiša');
  expect(await rows(page).nth(0).textContent()).toBe(others);
});

test('finds a match with the search on a phone, and keeps updating after the phone is rotated', async ({
  page,
  platform,
}) => {
  await openOldResults(page);
  const code = await codeIn(rows(page).nth(3));
  const bar = page.getByRole('search');
  await bar.getByRole('button', { name: 'Pretraga' }).click();
  await bar.getByRole('searchbox').fill(code);
  await expect(rows(page)).toHaveCount(1);
  await expect(rows(page)).toContainText(code);
  await bar.getByRole('button', { name: 'Pretraga' }).click();
  await expect(rows(page)).toHaveCount(20);

  const menu = page.locator('qz-left-menu-results');
  for (const [size, menus] of [
    [DESKTOP, 1],
    [PHONE, 0],
  ] as const) {
    await page.setViewportSize(size);
    await expect(menu).toHaveCount(menus);
    await waitForFullList(page);
  }
  await waitForResultsSubscription(platform);
  await platform.steer(`results/${code}`, { home: { FULLTIME: 17 } });
  await expect(scoreIn(rows(page).filter({ hasText: code }))).toContainText('17');
});

test('keeps the filters for the next visit, and shows that they are active', async ({ page }) => {
  await page.setViewportSize(DESKTOP);
  await openOldResults(page);
  const menu = page.locator('qz-left-menu-results');
  const star = menu.getByRole('button', { name: 'Samo omiljeni' });
  const field = menu.getByRole('textbox');
  const code = await codeIn(rows(page).nth(2));
  const leaveAndReturn = async () => {
    await page.evaluate(() => {
      history.pushState({}, '', '/sr/pocetna');
      dispatchEvent(new PopStateEvent('popstate'));
    });
    await expect(menu).toHaveCount(0);
    await page.goBack();
    await expect(rows(page)).toHaveCount(1);
    await expect(rows(page)).toContainText(code);
  };
  await rows(page).nth(2).getByRole('button', { name: 'Omiljeni meč' }).click();
  await star.click();
  await expect(rows(page)).toHaveCount(1);
  await leaveAndReturn();
  await expect(star).toHaveAttribute('aria-pressed', 'true');
  await star.click();
  await expect(rows(page)).toHaveCount(20);

  await field.fill(code);
  await expect(rows(page)).toHaveCount(1);
  await leaveAndReturn();
  await expect(field).toHaveValue(code);
});

test('finds one of 2,000 matches, and offers a retry if a day fails to load', async ({ page, platform }) => {
  await platform.steer('results', { minResultsPerDay: 2000 });
  await page.setViewportSize(DESKTOP);
  await openOldResults(page);
  const menu = page.locator('qz-left-menu-results');
  const counts = await menu.locator('.count').allTextContents();
  expect(counts.reduce((all, count) => all + Number(count), 0)).toBeGreaterThanOrEqual(2000);
  // The matches that were added to fill the day have a code with one digit more.
  const code = `1${await codeIn(rows(page).nth(0))}`;
  await menu.getByRole('textbox').fill(`${code} `);
  await expect(rows(page)).toHaveCount(1);
  await expect(rows(page)).toContainText(code);

  await platform.steer('faults', { path: '/results/', status: 500, times: 1 });
  await menu.getByRole('button', { name: 'Juče' }).click();
  await page.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await menu.getByRole('button', { name: 'Obriši pretragu' }).click();
  await expect(menu.getByRole('textbox')).toHaveValue('');
  await waitForFullList(page);
});

test('shows the results on a phone without layout shifts', async ({ page }) => {
  await page.setViewportSize(PHONE);
  const layoutShift = await trackLayoutShifts(page);
  await page.goto('/en/results');
  await expect(rows(page).first()).toBeVisible();
  expect(await layoutShift()).toBeLessThan(0.01);
});
