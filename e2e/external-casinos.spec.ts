import type { Page } from '@playwright/test';
import { acceptCookies, logIn } from './account.ts';
import { prepareHalfWin } from './game-helpers.ts';
import { balanceOf } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

/** Enables both third-party casinos. */
test.use({ showcase: true });

const casino = (page: Page) => page.frameLocator('qz-external-link-frame-page iframe');
const game = (page: Page) => casino(page).frameLocator('dialog iframe');

const DEVICES = {
  'a phone': { width: 390, height: 844 },
  'a desktop': { width: 1600, height: 900 },
};
for (const [device, viewport] of Object.entries(DEVICES)) {
  test(`on ${device}, lets a guest log in from a game of the casino, and plays it in full screen`, async ({
    page,
    platform,
  }) => {
    await page.setViewportSize(viewport);
    await page.goto('/sr/external-frame/easit-slot');
    await acceptCookies(page);
    await casino(page).getByRole('button', { name: 'Zimska legenda' }).click();
    await expect(page).toHaveURL(/easitGameId=\d+$/);
    await logIn(page, 'ana');

    const close = casino(page).getByRole('button', { name: 'Zatvori igru' });
    await expect(close).toBeVisible();
    await expect(page).toHaveURL('/sr/external-frame/easit-slot');
    await prepareHalfWin(platform);
    await game(page).getByRole('button', { name: 'Zavrti' }).click();
    await expect.poll(() => balanceOf(platform, 'ana')).toBe(12_490);
    await close.click();

    // The iframe is as high as its content, so the page scrolls and not the iframe.
    const last = casino(page).getByRole('button').filter({ visible: true }).last();
    await last.scrollIntoViewIfNeeded();
    await expect(last).toBeInViewport();
    await expect(page.locator('qz-nav-top').last()).toContainText('12.490');
  });

  test(`on ${device}, asks a guest to log in if a link opens a game directly, and then starts it`, async ({
    page,
  }) => {
    await page.setViewportSize(viewport);
    await page.goto('/sr/external-frame/easit-slot?action=game-2041');
    await expect(page).toHaveURL(/easitGameId=2041$/);
    await page.waitForTimeout(1000);
    await expect(page).toHaveURL(/easitGameId=2041$/);
    await logIn(page, 'ana');
    await expect(game(page).getByRole('button', { name: 'Zavrti' })).toBeVisible();
  });
}

test('opens the registration from the older casino, and removes the casino when the user leaves', async ({
  page,
}) => {
  await page.goto('/sr/external-frame/voriv-slot');
  await casino(page).getByRole('button', { name: 'Registruj se' }).click();
  await expect(page).toHaveURL('/sr/registracija');
  await expect(page.locator('qz-external-link-frame-page')).toHaveCount(1);
  await expect(page.locator('qz-external-link-frame-page iframe')).toHaveCount(0);
  await page.goBack();
  await expect(casino(page).getByRole('heading', { name: 'Slot igre' })).toBeVisible();
});

test('ignores invalid messages from a casino, and offers the home page if the casino does not exist', async ({
  page,
  platform,
}) => {
  const body = [null, 'login', { type: 'constructor' }, { type: 'l2p.contentChange', height: '<b>' }];
  await platform.steer('faults', { path: '/casinos/first-messages.json', status: 200, body });
  await page.goto('/sr/external-frame/easit-live');
  await casino(page).getByRole('button', { name: 'Prijavi se' }).click();
  await expect(page.locator('qz-login')).toBeVisible();

  await page.goto('/sr/external-frame/constructor');
  await expect(page.getByText('Ovaj kazino trenutno nije dostupan.')).toBeVisible();
  await page.getByRole('button', { name: 'Početna' }).click();
  await expect(page).toHaveURL('/sr/pocetna');
});
