import { acceptCookies, openPageAs, logIn, openLogin } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { expect, test } from './platform-fixture.ts';

test('changes a limit, and excludes the player only after the platform has confirmed it', async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: '/limits.json', status: 503, times: 1 });
  await openPageAs(page, platform, 'boris', '/sr/profil-limiti');
  await acceptCookies(page);
  const limits = page.locator('qz-user-limits-page');
  // Players must be able to exclude themselves even if their limits fail to load.
  await limits.getByLabel('Isključi me na 3 meseca').check();
  await limits.getByRole('button', { name: 'Pokušaj ponovo' }).click();

  await limits.getByRole('button', { name: 'Promeni – Dnevno' }).first().click();
  const dialog = page.locator('qz-user-limits-modal');
  await dialog.getByLabel('Novo ograničenje').fill('0,5');
  await dialog.getByRole('button', { name: 'Sačuvaj' }).click();
  await expect(dialog).toContainText('mora da bude veće od nule');
  const daily = limits.locator('.limit').first();
  const save = async (amount: string, message: string) => {
    await dialog.getByLabel('Novo ograničenje').fill(amount);
    await dialog.getByRole('button', { name: 'Sačuvaj' }).click();
    await expect(alertOf(page)).toContainText(message);
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
  };
  await platform.steer('faults', { path: '/changeLimit.json', status: 200, body: {}, times: 1 });
  await save('3.000', 'Došlo je do greške');
  await expect(daily).toContainText('Bez ograničenja');
  await platform.steer('faults', { path: '/changeLimit.json', how: 'lose', times: 1 });
  await save('2.000', 'Došlo je do greške');
  await expect(daily).toContainText('2.000,00');
  await save('1.500', 'Ograničenje je promenjeno');
  await expect(daily).toContainText('1.500,00 RSD');

  const exclude = async () => {
    await limits.getByRole('button', { name: 'Pošalji zahtev' }).dblclick();
    await expect(page.getByRole('alertdialog')).toHaveCount(1);
    await alertOf(page).getByRole('button', { name: 'Potvrdi' }).click();
  };
  await expect(limits.getByLabel('Isključi me na 3 meseca')).toBeChecked();
  for (const status of [503, 200]) {
    await platform.steer('faults', { path: '/setSelfExcluded.html', status, body: {}, times: 1 });
    await exclude();
    await expect(alertOf(page)).toContainText('možda niste isključeni');
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
  }
  await exclude();
  await expect(alertOf(page)).toContainText('Isključeni ste iz igre.');
  await alertOf(page).getByRole('button', { name: 'OK' }).click();
  await openLogin(page);
  await logIn(page, 'boris');
  await expect(page.getByText(/isključeni/i).last()).toBeVisible();
});
