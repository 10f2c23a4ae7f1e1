import type { Page } from '@playwright/test';
import { answerCookies, logIn, openLogin } from './account.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

const lobby = (page: Page) => page.locator('qz-lobby');
const room = (page: Page, name: string) =>
  lobby(page).locator('qz-lobby-rooms-navigation').getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.locator('qz-lobby-game-play');

test('a player finds a game by its room and by its name, and keeps it among his own', async ({
  page,
  platform,
}) => {
  await page.goto('/en/home');
  await answerCookies(page);
  await openLogin(page);
  await logIn(page, 'boris');
  await page.locator('qz-nav-bottom').last().getByRole('link', { name: 'Casino' }).click();
  await expect(lobby(page).getByRole('heading', { name: 'Jackpot' })).toBeVisible();
  await expect(room(page, 'My games')).toHaveCount(0);

  await room(page, 'Books').click();
  await lobby(page).getByRole('button', { name: 'Book of Tides' }).click();
  await platform.steer('faults', { path: '/user/favoriteCasinoGames', status: 503, times: 1 });
  const star = dialog(page).getByRole('button', { name: 'Favourite game' });
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'false');
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'true');
  await dialog(page).getByRole('button', { name: 'Close' }).click();
  await room(page, 'My games').click();
  await expect(lobby(page).locator('qz-lobby-game')).toHaveCount(1);

  await lobby(page).getByRole('button', { name: 'Search', exact: true }).click();
  await page.getByRole('searchbox', { name: 'Enter the name of a game' }).fill('plum orch');
  await expect(page.locator('qz-lobby-search qz-lobby-game')).toHaveCount(1);
});

test('a lobby that does not come is asked for again, and a picture that does not come gives way to the name', async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: '/getLobbyForLobbyCode', status: 503, times: 1 });
  await page.route('**/img/korvan/icimage_1002001.svg', (route) => route.abort());
  await page.goto('/en/virtual-games/casino');
  await lobby(page).getByRole('button', { name: 'Try again' }).click();
  await expect(lobby(page).locator('qz-lobby-game').first()).toHaveText('Golden Seven');
});
