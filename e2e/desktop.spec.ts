import type { Locator } from '@playwright/test';
import { logIn, logOut, openLogin } from './account.ts';
import { expect, test } from './platform-fixture.ts';

for (const width of [1280, 1600, 1920]) {
  test(`shows three columns that scroll separately at ${width} pixels`, async ({ page }) => {
    await page.setViewportSize({ width, height: 800 });
    await page.goto('/sr/sportsko-kladjenje/top-mecevi');
    const menu = page.locator('.DESK-content--left');
    const slip = page.locator('.DESK-content--right');
    const wrapper = page.locator('.DESK-main-page-wrapper');
    const row = page.locator('qz-es-match-top').first();
    await expect(row).toBeVisible();
    await expect(menu.getByText('Fudbal', { exact: true })).toBeVisible();

    const tops = async () =>
      Promise.all([menu, wrapper, slip].map((column) => column.evaluate((element) => element.scrollTop)));
    await menu.hover();
    await page.mouse.wheel(0, 200);
    await expect.poll(tops).toEqual([200, 0, 0]);
    await row.hover();
    await page.mouse.wheel(0, 300);
    await expect.poll(tops).toEqual([200, 300, 0]);
    await expect(slip.locator('qz-navbar-bottom-ticket')).toBeInViewport({ ratio: 1 });

    const odds = await page
      .locator('qz-es-match-top .odds')
      .evaluateAll((rows) => rows.map((odds) => odds.getBoundingClientRect().right));
    expect(Math.max(...odds)).toBeLessThanOrEqual((await slip.boundingBox())!.x);
    const clipped = await page
      .locator('qz-es-match-top .odd-btn')
      .evaluateAll((cells) => cells.filter((cell) => cell.scrollWidth > cell.clientWidth).length);
    expect(clipped).toBe(0);
  });
}

for (const [width, address] of [
  [1280, 'sportsko-kladjenje/top-mecevi'],
  [1600, 'pocetna'],
] as const) {
  test(`shows most leagues and times on one line at ${width} pixels on ${address}`, async ({ page }) => {
    await page.setViewportSize({ width, height: 900 });
    await page.goto(`/sr/${address}`);
    const lines = page.locator('qz-es-match-top .line');
    await expect(lines.nth(4)).toBeVisible();
    const broken = await lines.evaluateAll(
      (all) =>
        all.filter((line) => {
          const [league, now] = ['.league', '.now'].map((part) => line.querySelector(part)!);
          return now!.getBoundingClientRect().top >= league!.getBoundingClientRect().bottom;
        }).length / all.length,
    );
    expect(broken).toBeLessThan(0.5);
  });
}

test('shows only as many odds on the home page as fit, whatever URL it was opened with', async ({ page }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.goto('/en/activate-account-with-code/1/x');
  const row = page.locator('qz-prematch-block qz-es-match-top').first();
  await expect(row.locator('.odds > *')).toHaveCount(1);
});

test.describe('the left menu of a desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('fits its time filter and its longest words even in large text', async ({ page }) => {
    await page.goto('/sr/sportsko-kladjenje/top-mecevi');
    const menu = page.locator('.DESK-content--left');
    await expect(menu.getByRole('link', { name: /^Košarka/ })).toBeVisible();
    await expect(menu.getByRole('button', { name: 'Sutra' })).toBeVisible();
    await page.addStyleTag({
      content: 'html, body { --qz-text-small: 24px !important; --qz-text-normal: 28px !important }',
    });
    const clipped = await menu
      .locator('qz-categories-filter div, qz-categories-list a')
      .evaluateAll((rows) => rows.filter((row) => row.scrollWidth > row.clientWidth).length);
    expect(clipped).toBe(0);
    // A single word must stay on one line.
    const lines = await menu
      .locator('qz-categories-list .name', { hasText: /^\s*(Košarka|Vaterpolo)\s*$/ })
      .evaluateAll((names) => names.map((name) => name.getClientRects()[0]!.height < 2 * 28));
    expect(lines).toEqual([true, true]);
  });

  test('opens the offer, marks the current page, and lists favourite sports first', async ({ page }) => {
    await page.goto('/sr/sportsko-kladjenje/top-mecevi');
    const menu = page.locator('.DESK-content--left');
    const current = menu.locator('[aria-current]');
    await expect(current).toHaveText(/Top mečevi/);
    await menu.getByRole('link', { name: /^Košarka/ }).click();
    await expect(page).toHaveURL(/kosarka\/B$/);
    await expect(current).toHaveText(/Košarka/);

    await menu.getByRole('button', { name: 'Košarka: omiljeni sport', exact: true }).click();
    await expect(menu.locator('qz-categories-list li').first()).toContainText('Košarka');
    await page.reload();
    await expect(menu.locator('qz-categories-list li').first()).toContainText('Košarka');
  });

  for (const [way, reach] of [
    ['click', (field: Locator) => field.click()],
    ['keyboard', (field: Locator) => field.focus()],
  ] as const) {
    test(`finds what the user types into the search field, reached by ${way}`, async ({ page }) => {
      await page.goto('/sr/sportsko-kladjenje/top-mecevi');
      const names = await page.locator('qz-es-match-top').nth(4).locator('.names').innerText();
      const team = names.split('\n')[0]!;
      const field = page.getByRole('textbox', { name: 'Pretraga' });
      await reach(field);
      await field.pressSequentially(team);
      await expect(page).toHaveURL(/pretraga/);
      const found = page.locator('qz-search qz-es-match-top').first();
      await expect(found).toContainText(team);
      await found.locator('.names').click();
      await expect(page.locator('qz-match-special h1')).toContainText(team);
      await page.goBack();
      await expect(found).toContainText(team);
      await page.goBack();
      await expect(field).toHaveValue('');
    });
  }

  test('can be used with the keyboard and keeps the focus', async ({ page }) => {
    await page.goto('/sr/sportsko-kladjenje/top-mecevi');
    const menu = page.locator('.DESK-content--left');
    await menu.getByRole('link', { name: 'Top mečevi' }).focus();
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
    await expect(page).toHaveURL(/vremenska-ponuda$/);
    await expect(menu.locator('[aria-current]')).toHaveText('Vremenska ponuda');
    await expect(menu.locator('[aria-current]')).toBeFocused();
  });

  test('can be skipped with the keyboard', async ({ page }) => {
    await page.goto('/sr/sportsko-kladjenje/top-mecevi');
    await expect(page.locator('qz-es-match-top').first()).toBeVisible();
    await page.getByRole('button', { name: 'Pređi na sadržaj' }).focus();
    await page.keyboard.press('Enter');
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => !!document.activeElement?.closest('main'))).toBe(true);
  });
});

test('shows account pages between their menu and an overview of the account', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await page.goto('/sr/rezultati');
  await openLogin(page);
  await logIn(page, 'ana');
  await expect(page.locator('qz-login')).toBeHidden();
  await page.getByRole('button', { name: 'Moj nalog' }).click();
  await page.getByRole('button', { name: 'Profil', exact: true }).click();

  const menu = page.locator('qz-user-profile-items');
  const overview = page.getByRole('complementary', { name: 'Profil' });
  await expect(menu.locator('[aria-current]')).toHaveText('Uplata i isplata');
  await menu.getByRole('link', { name: 'Odigrani tiketi' }).click();
  await expect(menu.locator('[aria-current]')).toHaveText('Odigrani tiketi');
  await expect(overview).toContainText('ana@example.com');
  await expect(overview).toContainText('12.500,00 RSD');
  await logOut(page);
  await expect(page).toHaveURL(/pocetna$/);
  await expect(overview).toHaveCount(0);
});
