import type { Page } from '@playwright/test';
import { GAMES } from '../platform/casino/games.ts';
import { acceptCookies, logIn } from './account.ts';
import { prepareHalfWin } from './game-helpers.ts';
import { openLoggedIn, balanceOf } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ viewport: { width: 390, height: 844 } });

const gameFrame = (page: Page) => page.frameLocator('qz-lobby-game iframe');
const balance = (page: Page, money: string) => page.locator('qz-page header').getByText(money);

/** The dialog covers the game until its closing animation has ended. */
async function startDemo(page: Page): Promise<void> {
  const question = page.locator('qz-lobby-game-play');
  await question.getByRole('button', { name: 'Demo' }).click();
  await expect(question).toHaveCount(0);
}

/** Returns the URL of a game whose name needs no encoding in it. */
function addressOf(provider: string): string {
  const game = GAMES.find((one) => one.provider === provider && /^[\w ]+$/.test(one.gameName))!;
  return `/sr/igra/${provider}/${game.gid}/${game.gameName.toLowerCase().replaceAll(' ', '-')}`;
}

/** One provider for each way to launch a game. */
const PROVIDERS = {
  'a URL from the platform': 'BEEFEE',
  'a new token': 'HACKSAW',
  "the operator's URL template": 'NS7',
  'a signed URL template': 'GOLDENRACE',
  'the session in its URL': 'FAZI',
  'the session and a new id in its URL': 'SPRIBE',
  'a script that renders into the page': 'LIW',
};

for (const [way, provider] of Object.entries(PROVIDERS)) {
  test(`updates the balance after a round of a game that is launched with ${way}`, async ({
    page,
    platform,
  }) => {
    await openLoggedIn(page, platform, addressOf(provider));
    await prepareHalfWin(platform);
    await gameFrame(page).getByRole('button', { name: 'Zavrti' }).click();
    await expect(balance(page, '12.490,00')).toBeVisible();
    await expect(gameFrame(page).locator('#credit')).toHaveText('12.490,00');
    expect(await balanceOf(platform, 'ana')).toBe(12_490);
  });
}

test('lets a guest at the URL of a table log in and play before answering the cookie banner', async ({
  page,
  platform,
}) => {
  await page.goto(addressOf('EVOLUTION'));
  await page.getByRole('status').getByRole('button', { name: 'Prijava' }).click();
  await logIn(page, 'ana');
  await prepareHalfWin(platform);
  await gameFrame(page).getByRole('button', { name: 'Zavrti' }).click();
  await expect(balance(page, '12.490,00')).toBeVisible();
  await expect(page).toHaveURL(addressOf('EVOLUTION'));
});

test('plays a round only once if its response is lost, and shows the result', async ({ page, platform }) => {
  await openLoggedIn(page, platform, addressOf('FAZI'));
  await prepareHalfWin(platform);
  await platform.steer('faults', { path: '/games/rounds', how: 'lose', times: 1 });
  await gameFrame(page).getByRole('button', { name: 'Zavrti' }).click();
  await expect(gameFrame(page).locator('#win')).toHaveText('10,00');
  expect(await balanceOf(platform, 'ana')).toBe(12_490);
});

test('resizes the iframe of a game and tells the game about balance changes', async ({ page, platform }) => {
  const invalidMessage = [
    null,
    'contentLoaded',
    { type: 7 },
    { eventName: 'game_to_iframe', response: 'high' },
  ];
  await platform.steer('faults', { path: '/games/first-messages.json', status: 200, body: invalidMessage });
  const frame = page.locator('qz-lobby-game iframe');
  /** Returns 0 if the iframe is as high as its game, so that the game scrolls with the page. */
  const hiddenHeight = () =>
    gameFrame(page)
      .locator('html')
      .evaluate((game) => game.scrollHeight - game.clientHeight);

  await openLoggedIn(page, platform, addressOf('NS7'));
  await expect(gameFrame(page).locator('#credit')).toHaveText('12.500,00');
  await platform.steer('accounts/ana/money', { balance: 500 });
  await expect(gameFrame(page).locator('#credit')).toHaveText('13.000,00');
  await expect(frame).toHaveAttribute('style', /height: \d{3}px/);
  expect(await hiddenHeight()).toBe(0);

  await page.goto(addressOf('ELBET'));
  await expect(frame).toHaveAttribute('height', /^\d{3}$/);
  expect(await hiddenHeight()).toBe(0);
});

test('stops a game when the user leaves it, and starts it once when they come back', async ({
  page,
  platform,
}) => {
  let starts = 0;
  page.on('request', (request) => {
    if (request.url().includes('/getGameByGid')) starts++;
  });
  await openLoggedIn(page, platform, addressOf('NS7'));
  await expect(gameFrame(page).locator('#credit')).toBeVisible();
  await balance(page, '12.500,00').click();
  await expect(page).toHaveURL('/sr/user-payments');
  await expect(page.locator('qz-lobby-game iframe')).toHaveCount(0);
  await page.goBack();
  await expect(gameFrame(page).locator('#credit')).toBeVisible();
  expect(starts).toBe(2);
});

const CONDITIONS = { 'as usual': false, 'if the list of lobbies failed to load': true };
for (const [condition, hasFailed] of Object.entries(CONDITIONS)) {
  test(`returns to the same room of the lobby after leaving a game ${condition}`, async ({
    page,
    platform,
  }) => {
    if (hasFailed) await platform.steer('faults', { path: '/getLobbiesInfo', status: 503 });
    await page.goto('/sr/pocetna');
    await page.goto('/sr/virtuelne-igre/casino');
    await acceptCookies(page);
    const lobby = page.locator('qz-lobby');
    const room = lobby.locator('qz-lobby-rooms-navigation').getByRole('button', { name: 'Voćkice' });
    await room.click();
    await lobby.getByRole('button', { name: 'Big River Catch' }).click();
    await startDemo(page);
    await gameFrame(page).getByRole('link', { name: 'Izađi iz igre' }).click();
    await expect(lobby.getByRole('button', { name: 'Big River Catch' })).toBeVisible();
    await expect(room).toHaveAttribute('aria-pressed', 'true');
    await page.goBack();
    await expect(page).toHaveURL('/sr/pocetna');
  });
}

test('leaves a game with one tap, however many of its own pages were opened', async ({ page }) => {
  await page.goto('/sr/virtuelne-igre/casino');
  await acceptCookies(page);
  const game = page.locator('qz-lobby').getByRole('button', { name: 'Big River Catch' }).first();
  await game.click();
  await startDemo(page);
  await gameFrame(page).getByRole('button', { name: 'Zavrti' }).click();
  for (const rules of ['#rules', '#prizes'])
    await gameFrame(page)
      .locator('body')
      .evaluate((_, url) => location.assign(url), rules);
  await page.getByRole('button', { name: 'Nazad' }).click();
  await expect(game).toBeVisible();
  await expect(page).toHaveURL('/sr/virtuelne-igre/casino');
});

test('returns to the same scroll position after leaving a game on a desktop', async ({ page }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.goto('/sr/virtuelne-igre/casino');
  const lobby = page.locator('qz-lobby');
  await lobby.getByRole('button', { name: 'Sve igre', exact: true }).click();
  await expect(lobby.locator('qz-game-grid img').first()).toBeVisible();
  const wrapper = page.locator('.DESK-main-page-wrapper');
  await wrapper.evaluate((element) => element.scrollTo(0, 9500));
  const game = lobby.locator('qz-game-grid').getByRole('button', { name: 'Žuta detelina' });
  await game.hover();
  const scrollTop = await wrapper.evaluate((element) => element.scrollTop);
  await lobby.getByRole('button', { name: 'Demo' }).click();
  await expect(page.locator('qz-lobby-game iframe')).toBeInViewport({ ratio: 1 });
  await gameFrame(page).getByRole('link', { name: 'Izađi iz igre' }).click();
  await expect(game).toBeInViewport();
  expect(await wrapper.evaluate((element) => element.scrollTop)).toBe(scrollTop);
});

test.describe('on a tablet as wide as a desktop', () => {
  test.use({ viewport: { width: 1366, height: 1024 }, hasTouch: true });

  test('starts a game on the second tap', async ({ page }) => {
    await page.goto('/sr/virtuelne-igre/casino');
    await acceptCookies(page);
    await page.locator('qz-lobby').getByRole('button', { name: 'Big River Catch' }).first().tap();
    await page.locator('qz-lobby').getByRole('button', { name: 'Demo' }).tap();
    await expect(gameFrame(page).getByRole('button', { name: 'Zavrti' })).toBeVisible();
  });
});

test('lets the user choose the stake limits of a table before playing', async ({ page, platform }) => {
  await openLoggedIn(page, platform, '/sr/virtuelne-igre/casino');
  const lobby = page.locator('qz-lobby');
  await lobby.locator('qz-lobby-rooms-navigation').getByRole('button', { name: 'Stolovi' }).click();
  await lobby.getByRole('button', { name: 'Rulet Petrovaradin' }).click();
  const popup = page.locator('qz-lobby-game-play');
  await popup.getByRole('button', { name: 'Igraj' }).click();
  await popup.getByRole('button', { name: 'Silver' }).click();
  await expect(gameFrame(page).getByRole('button', { name: 'Zavrti' })).toBeVisible();
  await expect(page.locator('qz-lobby-game iframe')).toHaveAttribute('src', /tableid=4948&limitId=2&/);
});

const TOKEN = '/hacksaw/getToken';
const FAULTS = {
  'returns an error': { path: TOKEN, status: 503 },
  'returns an invalid token': { path: TOKEN, status: 200, body: { string: null } },
  'never returns a token': { path: TOKEN, how: 'hang' },
  "never returns the game's page": { path: '/games/HACKSAW', how: 'hang' },
};

for (const [what, fault] of Object.entries(FAULTS)) {
  test(`shows an error and goes back if the provider of a game ${what}`, async ({ page, platform }) => {
    const log: string[] = [];
    page.on('console', (message) => log.push(message.text()));
    await page.clock.install({ time: platform.now() });
    await openLoggedIn(page, platform, '/sr/pocetna');
    await platform.steer('faults', fault);
    const requested = page.waitForRequest((request) => request.url().includes(fault.path));
    await page.goto(addressOf('HACKSAW'), { waitUntil: 'commit' });
    await requested;
    if ('how' in fault) await page.clock.fastForward(31_000);
    const alert = page.getByRole('alertdialog');
    await expect(alert).toContainText('Igra trenutno ne može da se pokrene');
    await alert.getByRole('button', { name: 'OK' }).click();
    await expect(page).toHaveURL('/sr/pocetna');
    const token = await page.evaluate(() => JSON.parse(localStorage.getItem('korvan/auth-token')!) as string);
    expect(token.length).toBeGreaterThan(8);
    expect(log.join()).not.toContain(token);
  });
}
