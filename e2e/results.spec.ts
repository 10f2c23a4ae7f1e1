import type { Page } from '@playwright/test';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const rows = (page: Page) => page.locator('qz-results-match-top');
const scoreIn = (row: ReturnType<typeof rows>) => row.locator('.results-list-current');

async function followsResults(platform: TestPlatform): Promise<void> {
  const destination = expect.stringContaining('VUDO_OFFICIAL_RESULTS');
  const subscriptions = expect.arrayContaining([expect.objectContaining({ destination })]);
  await expect.poll(() => platform.steer('push/connections')).toMatchObject([{ subscriptions }]);
}

test('a corrected result lands in its row, also after the connection broke', async ({ page, platform }) => {
  await page.goto('/sr/rezultati');
  await page.getByRole('button', { name: 'Juče' }).click();
  const code = await rows(page).nth(1).locator('.line span').nth(1).textContent();
  const row = rows(page).filter({ hasText: code! });
  const others = await rows(page).nth(0).textContent();
  await followsResults(platform);
  await platform.steer(`results/${code}`, { home: { FULLTIME: 17 } });
  await expect(scoreIn(row)).toContainText('17');

  await platform.steer('push/drop');
  await followsResults(platform);
  await platform.steer(`results/${code}`, { status: 2, matchInfo: 'Kiša' });
  await expect(row).toContainText('Odloženo');
  await row.getByRole('button', { name: 'O meču' }).click();
  await expect(row).toContainText('Kiša');
  expect(await rows(page).nth(0).textContent()).toBe(others);
});

test('what was chosen holds for the next visit, and is seen to hold', async ({ page }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.goto('/sr/rezultati');
  const menu = page.locator('qz-left-menu-results');
  const star = menu.getByRole('button', { name: 'Samo omiljeni' });
  await menu.getByRole('button', { name: 'Juče' }).click();
  await rows(page).nth(2).getByRole('button', { name: 'Omiljeni meč' }).click();
  await star.click();
  await expect(rows(page)).toHaveCount(1);
  await page.evaluate(() => {
    history.pushState({}, '', '/sr/pocetna');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await expect(menu).toHaveCount(0);
  await page.goBack();
  await expect(rows(page)).toHaveCount(1);
  await expect(star).toHaveAttribute('aria-pressed', 'true');
  await star.click();
  await expect(rows(page)).toHaveCount(20);
});

test('one of 2,000 matches is found, and a failed day offers another try', async ({ page, platform }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.route('**/results/sr/day/*', async (route) => {
    const response = await route.fetch();
    if (!response.ok()) return route.fulfill({ response });
    const { resultsMap } = await response.json();
    const [match] = resultsMap.S;
    const S = Array.from({ length: 2000 }, (_, i) => ({
      ...match,
      id: i,
      matchCode: 1e6 + i,
      home: `Tim ${i}x`,
    }));
    return route.fulfill({ response, json: { resultsMap: { ...resultsMap, S } } });
  });
  await page.goto('/sr/rezultati');
  const menu = page.locator('qz-left-menu-results');
  await menu.getByRole('button', { name: 'Juče' }).click();
  await expect(menu.getByRole('button', { name: 'Fudbal 2000' })).toBeVisible();
  await expect(rows(page)).toHaveCount(20);
  await menu.getByRole('textbox').fill('1234x ');
  await expect(rows(page)).toHaveCount(1);
  await expect(rows(page)).toContainText('Tim 1234x');

  await platform.steer('faults', { path: '/results/', status: 500, times: 1 });
  await menu.getByRole('button', { name: 'Danas' }).click();
  await page.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await menu.getByRole('button', { name: 'Obriši pretragu' }).click();
  await expect(menu.getByRole('textbox')).toHaveValue('');
  await expect(rows(page)).toHaveCount(20);
});
