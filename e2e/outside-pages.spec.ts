import { answerCookies, arriveAs, logOut } from './account.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ edition: 'korme', showcase: true });

test('the operator’s pictures greet a visitor once, and lead on', async ({ page }) => {
  await page.goto('/');
  await page.evaluate(() => {
    sessionStorage.setItem('ungreeted', 'yes');
    localStorage.removeItem('korvan/imageLastShowingTime');
  });
  await page.reload();
  const popup = page.locator('qz-landing-promo');
  const close = popup.getByRole('button', { name: 'Zatvori' });
  await expect(popup.getByRole('img')).toBeVisible();
  await expect(close).toBeHidden();
  await close.click();
  await expect(popup).toHaveCount(0);

  await page.reload();
  await expect(page.locator('.odd-btn').first()).toBeVisible();
  await expect(popup).toHaveCount(0);
});

test('the community of players knows who is logged in, until he leaves', async ({ page, platform }) => {
  await arriveAs(page, platform, 'ana', '/en/tiket-velora');
  await answerCookies(page);
  const community = page.frameLocator('qz-tiket-velora iframe');
  await expect(community.locator('body')).toContainText('Hello, Ana!');
  await page.locator('qz-tiket-velora').getByRole('button', { name: 'Search', exact: true }).click();
  await expect(page.locator('qz-tiket-velora iframe')).toHaveCount(0);
});

test('the support greets in its chat whoever is there', async ({ page, platform }) => {
  await arriveAs(page, platform, 'ana', '/');
  await answerCookies(page);
  const chat = page.getByRole('dialog', { name: 'Chat', exact: true });
  const ask = async () => {
    await page
      .locator('qz-nav-bottom')
      .getByRole('button', { name: 'Meni' })
      .filter({ visible: true })
      .click();
    // The first leads to a page of the operator's.
    await page.locator('qz-side-menu').getByRole('button', { name: 'Razgovor sa podrškom' }).last().click();
  };
  await ask();
  await expect(chat).toContainText('Zdravo, Ana!');
  await chat.getByRole('button').click();
  await expect(chat).toBeHidden();
  await logOut(page);
  await ask();
  await expect(chat).toContainText('Zdravo! Kako');
});
