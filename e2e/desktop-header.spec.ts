import { acceptCookies, logIn, openLogin } from './account.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

test('moves the keyboard focus to the cookie banner, then past the header to the content and the ticket', async ({
  page,
}) => {
  await page.goto('/en/results');
  const card = page.locator('qz-cookies-consent-modal');
  await expect(card).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(card.getByRole('button').first()).toBeFocused();

  const search = page.getByPlaceholder('Search');
  await search.focus();
  await acceptCookies(page);
  await expect(search).toBeFocused();

  await page.getByRole('button', { name: 'Skip to the content' }).focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Skip to the ticket' })).toBeFocused();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Tab');
  await expect(page.locator('qz-bet-slip :focus')).toHaveCount(1);
});

test('opens and closes the account menu with the keyboard, returns the focus, and keeps the page in place', async ({
  page,
}) => {
  await page.goto('/sr/rezultati');
  await openLogin(page);
  await logIn(page, 'ana');
  const account = page.getByRole('button', { name: 'Moj nalog' });
  // This button replaces the login button, and is in the header of another layout.
  await expect(account).toBeFocused();
  await expect(page).toHaveURL('/sr/pocetna');

  const menu = page.getByRole('dialog', { name: 'Moj nalog' });
  await account.press('Enter');
  await expect(menu).toBeFocused();
  await expect(menu).toContainText('12.500,00 RSD');
  await page.keyboard.press('Tab');
  await expect(menu.getByRole('button', { name: 'Pokloni' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(menu).toHaveCount(0);
  await expect(account).toBeFocused();

  const wrapper = page.locator('.DESK-main-page-wrapper');
  await wrapper.evaluate((element) => element.scrollTo(0, 300));
  await account.press('Enter');
  await expect(menu).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(account).toBeFocused();
  expect(await wrapper.evaluate((element) => element.scrollTop)).toBe(300);

  await account.click();
  await menu.getByText('ana', { exact: true }).click();
  await expect(menu).toBeVisible();
  await page.mouse.click(500, 500);
  await expect(menu).toHaveCount(0);
});

test('reserves the space of the account button before the balance has loaded', async ({ page }) => {
  let answer = () => {};
  const released = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/iUserAccount.json*', (route) => released.then(() => route.continue()));
  await page.goto('/sr/rezultati');
  await openLogin(page);
  await logIn(page, 'ana');
  await expect(page.locator('qz-login')).toBeHidden();
  const account = page.getByRole('button', { name: 'Moj nalog' });
  await expect(account).toContainText('Ana');
  await expect(account).toBeVisible();
  const box = await account.boundingBox();
  answer();
  await expect(account).toContainText('12.500,00 RSD');
  expect(await account.boundingBox()).toEqual(box);
});

test('opens products from the header, marks the current one, and opens external ones in the same language', async ({
  page,
}) => {
  await page.goto('/sr/rezultati');
  const products = page.locator('qz-scroll-toolbar');
  await expect(products.getByRole('link', { name: 'REZULTATI' })).toHaveAttribute('aria-current', 'page');
  await products.getByRole('link', { name: 'Uživo', exact: true }).click();
  await expect(products.locator('[aria-current=page]')).toHaveText('Uživo');

  await products.getByRole('button', { name: 'Promocije' }).click();
  const opened = page.frameLocator('ion-modal iframe');
  await expect(opened.getByRole('heading', { name: 'Promocije' })).toBeVisible();
});

test('requests the products in the language of the page, even if its texts load slowly', async ({ page }) => {
  const menuCode = page.waitForResponse(/\/desktop-[\w-]{8}\.js$/);
  await page.route('**/translation/*/en.json*', async (route) => {
    await menuCode;
    await page.waitForTimeout(500);
    await route.continue();
  });
  const request = page.waitForRequest('**/getToolbarConfigForDesktopResourceId.json*');
  await page.goto('/en/results');
  expect(new URL((await request).url()).searchParams.get('locale')).toBe('en');
  await expect(page.locator('qz-scroll-toolbar').getByRole('link', { name: 'Slots' })).toBeVisible();
});
