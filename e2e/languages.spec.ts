import { acceptCookies } from './account.ts';
import { expect, test } from './platform-fixture.ts';

/** In this edition, users choose their language by its flag. */
test.use({ edition: 'korme' });

test('changes the language only when the user saves the choice', async ({ page }) => {
  await page.goto('/sr_ME/rezultati');
  await acceptCookies(page);
  const bar = page.locator('qz-nav-bottom').filter({ visible: true });
  const dialog = page.locator('qz-countries-popover');
  await bar.getByRole('button', { name: 'Meni' }).click();
  for (const [answer, address] of [
    ['Otkaži', '/sr_ME/rezultati'],
    ['Sačuvaj', '/en/home'],
  ] as const) {
    await page.locator('qz-side-menu').getByRole('button', { name: 'Jezik' }).click();
    await dialog.getByRole('radio', { name: 'English' }).check();
    await dialog.getByRole('button', { name: answer }).click();
    await expect(dialog).toHaveCount(0);
    await expect(page).toHaveURL(address);
  }
  await page.keyboard.press('Escape');
  await expect(bar.getByRole('button', { name: 'Menu' })).toBeVisible();
});
