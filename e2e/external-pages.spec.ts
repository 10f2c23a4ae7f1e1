import { acceptCookies, openPageAs, logOut } from './account.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ edition: 'korme', showcase: true });

test("shows the operator's welcome pictures only once", async ({ page }) => {
  await page.goto('/');
  await page.evaluate(() => {
    sessionStorage.setItem('showWelcome', 'yes');
    localStorage.removeItem('korvan/imageLastShowingTime');
  });
  await page.reload();
  const popup = page.locator('qz-landing-promo');
  const close = popup.getByRole('button', { name: 'Zatvori' });
  await expect(popup.getByRole('img')).toBeVisible();
  await expect(close).toBeHidden();
  await close.click();
  await expect(popup).toHaveCount(0);

  // The code that decides whether to show them loads after the first screen.
  const codeLoaded = page.waitForResponse(/\/account-[\w-]{8}\.js$/);
  await page.reload();
  await codeLoaded;
  await page.waitForTimeout(1000);
  await expect(popup).toHaveCount(0);
});

test("logs the user in to the players' community, and closes it when they leave", async ({
  page,
  platform,
}) => {
  await openPageAs(page, platform, 'ana', '/en/tiket-velora');
  await acceptCookies(page);
  const community = page.frameLocator('qz-tiket-velora iframe');
  await expect(community.locator('body')).toContainText('Hello, Ana!');
  await page.locator('qz-tiket-velora').getByRole('button', { name: 'Search', exact: true }).click();
  await expect(page.locator('qz-tiket-velora iframe')).toHaveCount(0);
});

test('greets the current user in the support chat', async ({ page, platform }) => {
  await openPageAs(page, platform, 'ana', '/');
  await acceptCookies(page);
  const chat = page.getByRole('dialog', { name: 'Chat', exact: true });
  const openChat = async () => {
    await page
      .locator('qz-nav-bottom')
      .getByRole('button', { name: 'Meni' })
      .filter({ visible: true })
      .click();
    // The first button with this name opens a page of the operator.
    await page.locator('qz-side-menu').getByRole('button', { name: 'Razgovor sa podrškom' }).last().click();
  };
  await openChat();
  await expect(chat).toContainText('Zdravo, Ana!');
  await chat.getByRole('button').click();
  await expect(chat).toBeHidden();
  await logOut(page);
  await openChat();
  await expect(chat).toContainText('Zdravo! Kako');
});
