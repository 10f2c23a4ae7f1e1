import { answerCookies, logIn, openLogin } from './account.ts';
import { alertOf } from './bet-slip-road.ts';
import { expect, test } from './platform-fixture.ts';

test('a player changes a limit, and excludes himself once the platform has confirmed it', async ({
  page,
  platform,
}) => {
  await page.goto('/');
  await answerCookies(page);
  await openLogin(page);
  await logIn(page, 'boris');
  await expect(page.getByText('320,50').last()).toBeVisible();
  await page.goto('/sr/profil-limiti');
  const limits = page.locator('qz-user-limits-page');

  await limits.getByRole('button', { name: 'Promeni – Dnevno' }).first().click();
  const dialog = page.locator('qz-user-limits-modal');
  await dialog.getByLabel('Novo ograničenje').fill('0,5');
  await dialog.getByRole('button', { name: 'Sačuvaj' }).click();
  await expect(dialog).toContainText('mora da bude veće od nule');
  await dialog.getByLabel('Novo ograničenje').fill('1.500');
  await dialog.getByRole('button', { name: 'Sačuvaj' }).click();
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await expect(limits.locator('.limit').first()).toContainText('1.500,00');

  const exclude = async () => {
    await limits.getByRole('button', { name: 'Pošalji zahtev' }).click();
    await alertOf(page).getByRole('button', { name: 'Potvrdi' }).click();
  };
  await limits.getByLabel('Isključi me na 3 meseci').check();
  await platform.steer('faults', { path: '/setSelfExcluded.html', status: 503, times: 1 });
  await exclude();
  await expect(alertOf(page)).toContainText('možda niste isključeni');
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await exclude();
  await expect(alertOf(page)).toContainText('Isključeni ste iz igre.');
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await openLogin(page);
  await logIn(page, 'boris');
  await expect(page.getByText(/isključeni/i).last()).toBeVisible();
});
