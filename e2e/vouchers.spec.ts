import type { Page } from '@playwright/test';
import { alertOf } from './bet-slip-helpers.ts';
import { openLoggedIn, balanceOf, openPaymentMethod } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ showcase: true });

const confirmMessage = async (page: Page, words: string | RegExp) => {
  await expect(alertOf(page)).toContainText(words);
  await alertOf(page).getByRole('button').click();
  await expect(alertOf(page)).toHaveCount(0);
};

test('pays in every kind of voucher only once, with spaces in the code and after a lost response', async ({
  page,
  platform,
}) => {
  await openLoggedIn(page, platform);
  let balance = 12_500;
  for (const { kind, method, send, wrong, fault, path } of [
    {
      kind: 'PIN',
      method: 'Kod i PIN',
      send: 'Aktiviraj',
      wrong: ' ',
      fault: 'Upišite kod',
      path: 'activateVoucher',
    },
    {
      kind: 'XBON',
      method: 'Xbon vaučer',
      send: 'Aktiviraj',
      wrong: '123',
      fault: '14 cifara',
      path: 'executeXPay',
    },
    {
      kind: 'A_BON',
      method: 'A-bon',
      send: 'Uplati kupon',
      wrong: '12E4',
      fault: 'samo cifre',
      path: 'activate-a-bon',
    },
  ]) {
    const { code, pin } = (await platform.steer('vouchers', { kind, amount: 500 })) as Record<
      'code' | 'pin',
      string
    >;
    await openPaymentMethod(page, method);
    const form = page.locator('.qz-card form');
    if (pin) await form.getByLabel('PIN').fill(` ${pin}`);
    if (kind === 'A_BON') await form.getByRole('checkbox').check();
    await form.getByLabel(/^Kod/).fill(wrong);
    await form.getByRole('button', { name: send }).click();
    await expect(form.getByRole('alert')).toContainText(fault);

    await platform.steer('faults', { path, how: 'lose', times: 1 });
    await form.getByLabel(/^Kod/).fill(code.replace(/(.{4})/g, '$1 - '));
    await form.getByRole('button', { name: send }).dblclick();
    await confirmMessage(page, 'još ne znamo da li je uplata prošla');
    await form.getByRole('button', { name: send }).click();
    await confirmMessage(page, 'već uplaćen na vaš račun: 500,00');
    await expect(form.getByLabel(/^Kod/)).toHaveValue('');
    balance += 500;
    expect(await balanceOf(platform, 'ana')).toBe(balance);
    await page.getByRole('button', { name: 'Nazad' }).filter({ visible: true }).click();
  }
});

test('sends money to a friend by a code that can be used only once', async ({ page, platform, browser }) => {
  await openLoggedIn(page, platform);
  await openPaymentMethod(page, 'Pošalji prijatelju', 'Isplata');
  const transfer = page.locator('qz-user-transfer-page');
  await transfer.getByLabel('Iznos').fill('1.000');
  await transfer.getByRole('button', { name: 'Napravi kod' }).dblclick();
  await confirmMessage(page, 'Kod za preuzimanje');
  const code = await transfer.locator('output').innerText();

  const context = await browser.newContext({ baseURL: platform.url });
  const friend = await context.newPage();
  await openLoggedIn(friend, platform, '/sr/user-payments', 'boris');
  await openPaymentMethod(friend, 'Pošalji prijatelju', 'Isplata');
  const taking = friend.locator('qz-user-transfer-page');
  for (const answer of ['stiglo 1.000,00', 'već primili']) {
    await taking.getByLabel('Kod koji ste dobili').fill(`${code.slice(0, 3)} ${code.slice(3)}`);
    await taking.getByRole('button', { name: 'Aktiviraj' }).dblclick();
    await confirmMessage(friend, answer);
  }
  await context.close();
  expect(await Promise.all(['ana', 'boris'].map((name) => balanceOf(platform, name)))).toEqual([
    11_500, 1320.5,
  ]);
});
