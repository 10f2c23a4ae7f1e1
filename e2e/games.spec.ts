import type { Page } from '@playwright/test';
import { GAMES } from '../platform/casino/games.ts';
import { answerCookies } from './account.ts';
import { arrive, balanceOf } from './payment-road.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

/** Sevens on the first three reels: half of the stake comes back. */
const REELS = [
  ['seven', 'gem', 'plum'],
  ['bell', 'seven', 'lemon'],
  ['orange', 'cherries', 'seven'],
  ['gem', 'plum', 'lemon'],
  ['seven', 'gem', 'plum'],
];

const running = (page: Page) => page.frameLocator('qz-lobby-game iframe');
const balance = (page: Page, money: string) => page.locator('qz-page header').getByText(money);

/** With a name that stands in an address as it is. */
function addressOf(provider: string): string {
  const game = GAMES.find((one) => one.provider === provider && /^[\w ]+$/.test(one.gameName))!;
  return `/sr/igra/${provider}/${game.gid}/${game.gameName.toLowerCase().replaceAll(' ', '-')}`;
}

test('a round of a game moves the money in the bar, however its provider is reached', async ({
  page,
  platform,
}) => {
  await arrive(page);
  const left = ['12.490,00', '12.480,00', '12.470,00', '12.460,00'];
  // By an address of the platform, by a token, by a template and by a script that draws into the page.
  for (const [i, provider] of ['BEEFEE', 'HACKSAW', 'NS7', 'LIW'].entries()) {
    await page.goto(addressOf(provider));
    await platform.steer('games/deal', REELS);
    await running(page).getByRole('button', { name: 'Zavrti' }).click();
    await expect(balance(page, left[i]!)).toBeVisible();
    await expect(running(page).locator('#credit')).toHaveText(left[i]!);
  }
  expect(await balanceOf(platform, 'ana')).toBe(12_460);
});

test('a player leaves a game for the room that he found it in', async ({ page }) => {
  await page.goto('/sr/virtuelne-igre/casino');
  await answerCookies(page);
  const lobby = page.locator('qz-lobby');
  const room = lobby.locator('qz-lobby-rooms-navigation').getByRole('button', { name: 'Voćkice' });
  await room.click();
  await lobby.getByRole('button', { name: 'Big River Catch' }).click();
  await page.locator('qz-lobby-game-play').getByRole('button', { name: 'Demo' }).click();
  await running(page).getByRole('link', { name: 'Izađi iz igre' }).click();
  await expect(lobby.getByRole('button', { name: 'Big River Catch' })).toBeVisible();
  await expect(room).toHaveClass(/selected/);
});

test('who sits down at a table chooses how much may be staked there', async ({ page }) => {
  await arrive(page);
  await page.goto('/sr/virtuelne-igre/casino');
  const lobby = page.locator('qz-lobby');
  await lobby.locator('qz-lobby-rooms-navigation').getByRole('button', { name: 'Stolovi' }).click();
  await lobby.getByRole('button', { name: 'Rulet Petrovaradin' }).click();
  const popup = page.locator('qz-lobby-game-play');
  await popup.getByRole('button', { name: 'Igraj' }).click();
  await popup.getByRole('button', { name: 'Silver' }).click();
  await expect(running(page).getByRole('button', { name: 'Zavrti' })).toBeVisible();
  await expect(page.locator('qz-lobby-game iframe')).toHaveAttribute('src', /tableid=4948&limitId=2&/);
});

test('a game that its provider does not give is told of, and leads back', async ({ page, platform }) => {
  await platform.steer('faults', { path: '/beefeeGameUrl', status: 503 });
  await page.goto(addressOf('BEEFEE'));
  const news = page.getByRole('alertdialog');
  await expect(news).toContainText('Igra trenutno ne može da se pokrene');
  await news.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL('/sr/pocetna');
});
