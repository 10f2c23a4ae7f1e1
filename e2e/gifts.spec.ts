import { answerCookies } from './account.ts';
import { alertOf } from './bet-slip-road.ts';
import { arrive } from './payment-road.ts';
import { expect, test } from './platform-fixture.ts';

test('gifts are chosen, activated, refused and claimed with a code, and each is told as it is', async ({
  page,
  platform,
}) => {
  await arrive(page);
  await page
    .locator('qz-nav-top')
    .getByLabel(/^Moj nalog/)
    .filter({ visible: true })
    .click();
  const open = page.locator('qz-user-profile-info-header').getByRole('button', { name: /^Pokloni/ });
  await open.click();
  const gift = (name: string) => page.locator('qz-gifts-modal li').filter({ hasText: name });
  const activate = (name: string) => gift(name).getByRole('button', { name: 'Aktiviraj', exact: true });
  const deposit = 'Bonus na poslednju uplatu';

  await expect(activate(deposit)).toBeDisabled();
  await gift(deposit).getByRole('radio', { name: /^100%/ }).check();
  await expect(activate(deposit)).toBeDisabled();
  await gift(deposit)
    .getByRole('radio', { name: /^50%.*1\.000,00 FB/ })
    .check();
  await activate(deposit).click();
  await expect(gift(deposit)).toContainText('Aktiviran');

  const league = 'Tiket na naš račun';
  const body = { vudoResponseStatus: 'ERROR', message: 'Ne danas' };
  await platform.steer('faults', { path: '/gift/activate', status: 200, body, times: 1 });
  await activate(league).click();
  await expect(alertOf(page)).toContainText('Ne danas');
  await alertOf(page).getByRole('button').click();

  await platform.steer('push/silence', true);
  await page.getByRole('textbox', { name: 'Unesite promo kod' }).fill(' korvan200');
  await page.getByRole('button', { name: 'Pošalji', exact: true }).click();
  await expect(gift('Poklon za kod')).toBeVisible();

  await activate(league).click();
  await expect(page.locator('qz-gifts-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/sportsko-kladjenje\/fudbal/);
});

test('the lists of a contest that do not come are asked for again', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/getCurrentRankListMap', status: 503, times: 1 });
  await page.goto('/sr/nagradna-igra');
  await answerCookies(page);
  const contest = page.locator('qz-contest-page');
  await contest.getByRole('button', { name: 'Pokušaj ponovo' }).click();
  await expect(contest.locator('qz-contest-rank-list').first()).toBeVisible();
});
