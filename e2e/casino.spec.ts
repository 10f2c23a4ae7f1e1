import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs, openLogin } from './account.ts';
import { trackLayoutShifts } from './layout-shifts.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

const lobby = (page: Page) => page.locator('qz-lobby');
const room = (page: Page, name: string) =>
  lobby(page).locator('qz-lobby-rooms-navigation').getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.locator('qz-lobby-game-play');

test('finds a game by its room and by its name, and adds it to the favourites', async ({
  page,
  platform,
}) => {
  await openPageAs(page, platform, 'boris', '/sr/pocetna');
  await acceptCookies(page);
  await page.locator('qz-nav-bottom').last().getByRole('link', { name: 'Kazino' }).click();
  await expect(lobby(page).getByRole('heading', { name: 'Džekpot' })).toBeVisible();
  await expect(room(page, 'Moje igre')).toHaveCount(0);

  await room(page, 'Knjige').click();
  await expect(lobby(page).getByRole('heading', { name: 'Džekpot' })).toHaveCount(0);
  await lobby(page).getByRole('button', { name: 'Book of Tides' }).click();
  await platform.steer('faults', { path: '/user/favoriteCasinoGames', status: 503, times: 1 });
  const star = dialog(page).getByRole('button', { name: 'Omiljena igra' });
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'false');
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'true');
  await dialog(page).getByRole('button', { name: 'Zatvori' }).click();
  await room(page, 'Moje igre').click();
  await expect(lobby(page).locator('qz-lobby-game')).toHaveCount(1);

  await lobby(page).getByRole('button', { name: 'Pretraga', exact: true }).click();
  await page.getByRole('searchbox', { name: 'Unesite ime igre' }).fill('plum orch');
  await expect(page.locator('qz-lobby-search qz-lobby-game')).toHaveCount(1);
  const casinoLink = page.locator('qz-lobby-search-page qz-nav-bottom').getByRole('link', { name: 'Kazino' });
  await expect(casinoLink).toHaveAttribute('aria-current', 'page');
});

test('keeps the open room after a reload and after a change to the desktop layout', async ({ page }) => {
  await page.goto('/sr/virtuelne-igre/casino');
  await room(page, 'Studiji').click();
  await lobby(page).getByRole('button', { name: 'Vidra' }).click();
  await room(page, 'Knjige').click();
  const book = lobby(page).locator('qz-game-grid').getByRole('button', { name: 'Book of Tides' });
  await expect(book).toBeVisible();
  await page.reload();
  await expect(book).toBeVisible();
  await expect(room(page, 'Knjige')).toHaveClass(/selected/);
  await page.setViewportSize({ width: 1600, height: 900 });
  await expect(page.locator('.DESK-main-page-wrapper')).toBeVisible();
  await expect(book).toBeVisible();
  await expect(room(page, 'Knjige')).toHaveClass(/selected/);
  // The login dialog covers the page and has its own URL.
  await openLogin(page);
  await page.locator('.login-modal').getByRole('button', { name: 'Zatvori' }).click();
  await expect(page).toHaveURL('/sr/virtuelne-igre/casino');
  await page.reload();
  await expect(book).toBeVisible();
});

test('opens another room of the open lobby from the toolbar, and keeps it after a reload', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.goto('/sr/virtuelne-igre/casino');
  await page.locator('qz-scroll-toolbar').getByText('Loto', { exact: true }).click();
  await expect(room(page, 'Izvlačenja')).toHaveClass(/selected/);
  await page.reload();
  await expect(room(page, 'Izvlačenja')).toHaveClass(/selected/);
});

test('offers a retry if the lobby fails to load, and shows the name of a game if its image fails', async ({
  page,
  platform,
}) => {
  await platform.steer('faults', { path: '/getLobbyForLobbyCode', status: 503, times: 1 });
  await page.route('**/img/korvan/icimage_1002001.webp', (route) => route.abort());
  // This image never finishes loading.
  await page.route('**/img/korvan/icimage_1002002.webp', () => undefined);
  await page.goto('/sr/virtuelne-igre/casino');
  await lobby(page).getByRole('button', { name: 'Pokušaj ponovo' }).click();
  const tiles = lobby(page).locator('qz-lobby-game');
  await expect(tiles.nth(0)).toHaveText('Golden Seven');
  await expect(tiles.nth(1)).toHaveText('Danube Pearls');
  await expect(tiles.nth(2)).toHaveText('');
});

test('loads the images of a lobby without layout shifts, and switches between them with the arrows', async ({
  page,
}) => {
  const layoutShift = await trackLayoutShifts(page);
  await page.goto('/sr/virtuelne-igre/casino');
  await acceptCookies(page);
  const next = lobby(page).getByRole('button', { name: 'Sledeća slika' });
  await expect(next).toBeVisible();
  expect(await layoutShift()).toBeLessThan(0.01);
  await next.click();
  await expect(lobby(page).getByRole('button', { name: 'Promo 2' })).toHaveAttribute('aria-current', 'true');
});

test("shows the name of a lobby's home page without moving the other rooms", async ({ page }) => {
  const release = Promise.withResolvers<void>();
  await page.route('**/getLobbiesHomeRoomsConfig*', (route) => release.promise.then(() => route.continue()));
  await page.goto('/sr/virtuelne-igre/casino');
  const next = async () => (await room(page, 'Studiji').boundingBox())?.x;
  const position = await next();
  release.resolve();
  await expect(room(page, 'Početna')).toBeVisible();
  expect(await next()).toBe(position);
});

test('opens a game that the user taps while the page is still starting', async ({ page }) => {
  await page.addInitScript(() => {
    const tapped = new Set<Element>();
    const tap = (element: HTMLElement | undefined) => {
      if (element && !tapped.has(element)) element.click();
      if (element) tapped.add(element);
    };
    const [rooms, games] = ['qz-lobby-rooms-navigation button', 'qz-game-grid button'];
    new MutationObserver(() => {
      const called = (name: string) => (element: HTMLElement) => element.textContent.trim() === name;
      tap([...document.querySelectorAll<HTMLElement>(rooms)].find(called('Virtuelne igre')));
      tap(document.querySelector<HTMLElement>(games) ?? undefined);
    }).observe(document, { childList: true, subtree: true });
  });
  await page.goto('/sr/virtuelne-igre/casino');
  await expect(page.locator('qz-lobby-game iframe')).toBeVisible();
});
