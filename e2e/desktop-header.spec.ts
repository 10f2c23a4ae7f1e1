import { answerCookies, logIn, openLogin } from './account.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 1600, height: 900 } });

test('a key comes to the question about cookies, then past the head to the page and the ticket', async ({
  page,
}) => {
  await page.goto('/en/results');
  const card = page.locator('qz-cookies-consent-modal');
  await expect(card).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(card.getByRole('button').first()).toBeFocused();

  const search = page.getByPlaceholder('Search');
  await search.focus();
  await answerCookies(page);
  await expect(search).toBeFocused();

  await page.getByRole('button', { name: 'Skip to the content' }).focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Skip to the ticket' })).toBeFocused();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Tab');
  await expect(page.locator('qz-bet-slip :focus')).toHaveCount(1);
});

test('the account menu opens, closes and hands back the focus by key', async ({ page }) => {
  await page.goto('/sr/rezultati');
  await openLogin(page);
  await logIn(page, 'ana');
  const account = page.getByRole('button', { name: 'Moj nalog' });
  // In place of the button that opened the login, and in the head of another shell.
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

  await account.click();
  await menu.getByText('ana', { exact: true }).click();
  await expect(menu).toBeVisible();
  await page.mouse.click(500, 500);
  await expect(menu).toHaveCount(0);
});

test('the account has its place before the money is known', async ({ page }) => {
  let answer = () => {};
  const isAwaited = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/iUserAccount.json*', (route) => isAwaited.then(() => route.continue()));
  await page.goto('/sr/rezultati');
  await openLogin(page);
  await logIn(page, 'ana');
  await expect(page.locator('qz-login')).toBeHidden();
  const account = page.getByRole('button', { name: 'Moj nalog' });
  await expect(account).toContainText('Ana');
  await expect(account).toBeVisible();
  const place = await account.boundingBox();
  answer();
  await expect(account).toContainText('12.500,00 RSD');
  expect(await account.boundingBox()).toEqual(place);
});

test('the products lead to their pages, marked where the user is, and outside in his language', async ({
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
