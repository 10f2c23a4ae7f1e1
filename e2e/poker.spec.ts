import type { Page } from '@playwright/test';
import { logInWithoutForm } from './account.ts';
import { alertOf } from './bet-slip-helpers.ts';
import { openLoggedIn, balanceOf } from './payment-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

test.use({ showcase: true });

const popup = (page: Page) => page.locator('qz-poker-transfer');
const sendButton = (page: Page) => popup(page).getByRole('button', { name: 'Prenos' });
const read = (page: Page) => alertOf(page).getByRole('button').click();

/** Returns the balances of the user's main account and poker account. */
const balancesOf = async (platform: TestPlatform, username = 'ana') => [
  await balanceOf(platform, username),
  ((await platform.steer(`poker/${username}`)) as { readonly balance: number | null }).balance,
];

const openPoker = (page: Page, platform: TestPlatform, username?: string) =>
  openLoggedIn(page, platform, '/sr/poker', username);

async function openTransfer(page: Page): Promise<void> {
  await page.locator('qz-poker-page').getByRole('button', { name: 'Prenos' }).click();
}

async function transfer(page: Page, amount: string, message: string): Promise<void> {
  await popup(page).getByRole('textbox').fill(amount);
  // Clicks twice in quick succession, to check that only one transfer is made.
  await sendButton(page).dblclick();
  await expect(alertOf(page)).toContainText(message);
  await read(page);
  await expect(alertOf(page)).toHaveCount(0);
}

test('transfers money to the poker room and back only once, even if responses are lost', async ({
  page,
  platform,
}) => {
  await openPoker(page, platform);
  await openTransfer(page);
  await transfer(page, '500', 'Na poker račun je preneto 500,00 RSD.');
  expect(await balancesOf(platform)).toEqual([12_000, 500]);

  await platform.steer('faults', { path: '/moveToPoker.json', how: 'lose', times: 1 });
  await transfer(page, '500', 'Poker račun: 1.000,00 RSD');
  expect(await balancesOf(platform)).toEqual([11_500, 1000]);

  await platform.steer('faults', { path: '/moveToPoker.json', status: 503, times: 1 });
  await transfer(page, '500', 'Odgovor nije stigao');
  expect(await balancesOf(platform)).toEqual([11_500, 1000]);

  // This request reaches the platform only after the client has given up.
  await popup(page).getByRole('button', { name: 'Promeni smer' }).click();
  let arriveLate = async () => {};
  await page.route(
    '**/moveFromPoker.json*',
    async (route) => {
      arriveLate = async () => void (await page.request.fetch(route.request()));
      await route.abort('timedout');
    },
    { times: 1 },
  );
  await transfer(page, '300', 'Odgovor nije stigao');
  await arriveLate();
  await expect(page.getByText('11.800,00').first()).toBeVisible();
  expect(await balancesOf(platform)).toEqual([11_800, 700]);

  await popup(page).getByRole('textbox').fill('700,01');
  await sendButton(page).click();
  await expect(popup(page).getByText('nema dovoljno novca')).toBeVisible();
  await transfer(page, '700', 'Na onlajn račun je preneto 700,00 RSD.');
  expect(await balancesOf(platform)).toEqual([12_500, 0]);
});

test('knows the balance after a transfer in another tab, and transfers nothing for another user', async ({
  page,
  platform,
}) => {
  await openPoker(page, platform);
  await openTransfer(page);
  const other = await page.context().newPage();
  await other.goto('/sr/poker');
  await openTransfer(other);
  await transfer(other, '12.400', 'Na poker račun je preneto 12.400,00 RSD.');
  await other.goto('/manifest.webmanifest');
  await page.bringToFront();
  await popup(page).getByRole('textbox').fill('200');
  await sendButton(page).click();
  await expect(popup(page).getByText('nema dovoljno novca')).toBeVisible();

  // A transfer is still pending when another user logs in in the other tab.
  const release = Promise.withResolvers<void>();
  await page.route('**/moveToPoker.json*', async (route) => {
    await route.fetch();
    await release.promise;
    await route.abort();
  });
  const failed = page.waitForEvent('requestfailed', (request) => request.url().includes('/moveToPoker.json'));
  await popup(page).getByRole('textbox').fill('50');
  await sendButton(page).click();
  await expect.poll(() => balancesOf(platform)).toEqual([50, 12_450]);
  await logInWithoutForm(other, platform, 'boris');
  await expect(page.getByText('320,50').first()).toBeVisible();
  release.resolve();
  await failed;
  await expect(popup(page)).toHaveCount(0);
  expect(await balancesOf(platform, 'boris')).toEqual([320.5, null]);
  await expect(alertOf(page)).toHaveCount(0);
});

test('asks new players to enter the poker room first, and then lets them transfer money', async ({
  page,
  platform,
}) => {
  await openPoker(page, platform, 'boris');
  await page.locator('qz-poker-tournament-schedule').getByRole('button').first().click();
  await expect(page.locator('qz-poker-tournament-details')).toContainText('Vrsta turnira');
  await page.locator('qz-poker-tournament-details').getByRole('button', { name: 'Zatvori' }).click();
  await openTransfer(page);
  await expect(alertOf(page)).toContainText('Poker račun se otvara prvim ulaskom');
  const [room] = await Promise.all([page.waitForEvent('popup'), read(page)]);
  await expect(room.getByText('Na poker računu: 0,00 RSD')).toBeVisible();
  expect(room.url()).not.toContain('tokenID');
  await room.close();

  // Pages in a headless browser get no event when they become visible again, so send it here.
  const balanceResponse = page.waitForResponse('**/pokerBalance.json*');
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await balanceResponse;
  await openTransfer(page);
  await transfer(page, '20,50', 'Na poker račun je preneto 20,50 RSD.');
  expect(await balancesOf(platform, 'boris')).toEqual([300, 20.5]);
});
