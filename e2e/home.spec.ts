import type { Page } from '@playwright/test';
import { logIn, logInWithoutForm } from './account.ts';
import { trackLayoutShifts } from './layout-shifts.ts';
import { balanceOf } from './payment-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const block = (page: Page, name: string) => page.getByRole('region', { name });
const createExternalToken = async (platform: TestPlatform, username: string) =>
  ((await platform.steer(`sessions/${username}/hand-over`)) as { token: string }).token;

test.use({ viewport: { width: 390, height: 844 } });

test.beforeEach(async ({ page }) => {
  await page.goto('/en/home');
  await page.getByRole('button', { name: 'Accept' }).click();
});

test('shows the top matches, filters them by sport, and changes the market', async ({ page }) => {
  const top = block(page, 'Top matches');
  const rows = top.locator('qz-es-match-top');
  await expect(rows.first()).toBeAttached();
  await top.scrollIntoViewIfNeeded();

  await top.getByRole('button', { name: 'Football', exact: true }).click();
  await expect(top.getByRole('button', { name: 'Football', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await expect(rows.locator('.line > :first-child:not(.sport-S)')).toHaveCount(0);
  const captions = rows.first().locator('.odd-btn small');
  await expect(captions).toHaveText(['1', 'X', '2']);

  const markets = top.locator('qz-betpickgroup-filter button[id]');
  await markets.nth(1).click();
  await expect(markets.nth(1)).toHaveAttribute('aria-pressed', 'true');
  await expect(captions).not.toHaveText(['1', 'X', '2']);

  // The first match may start at any moment.
  const odd = rows.nth(4).locator('qz-odd button').first();
  await odd.click();
  await expect(odd).toHaveAttribute('aria-pressed', 'true');
});

test('returns to the same row after visiting a match', async ({ page }) => {
  const rows = block(page, 'Top matches').locator('qz-es-match-top');
  const name = await rows.nth(4).locator('.names').textContent();
  const row = rows.filter({ hasText: name! });
  await row.scrollIntoViewIfNeeded();
  await row.locator('.names').click();
  await expect(page).not.toHaveURL('/en/home');
  await page.goBack();
  await expect(page).toHaveURL('/en/home');
  await expect(row).toBeInViewport();
});

test('offers a retry if the top matches fail to load', async ({ page, platform }) => {
  const top = block(page, 'Top matches');
  await expect(top.locator('qz-es-match-top').first()).toBeAttached();
  await platform.steer('faults', { path: '/top/mob', status: 503, times: 1 });
  await page.reload();
  await top.getByRole('button', { name: 'Try again' }).click();
  await expect(top.locator('qz-es-match-top').first()).toBeAttached();
});

test('asks for login and confirmation before it pays in a deposit from a terminal', async ({
  page,
  platform,
}) => {
  const { qrtkn } = (await platform.steer('terminal-deposits', { amount: 500 })) as { qrtkn: string };
  const deposit = `${encodeURIComponent(qrtkn)}/500`;
  await page.goto(`/sr/qrdeposit/${deposit}`);
  await expect(page).toHaveURL(`/sr/qrdeposit-login/${deposit}`);
  await logIn(page, 'ana');
  const question = page.getByRole('alertdialog', { name: 'Uplata', exact: true });
  await expect(question).toContainText('500 RSD');

  // Another user in the same browser must get neither the question nor the money.
  const other = await page.context().newPage();
  await other.goto(`/sr/pocetna?extkn=${await createExternalToken(platform, 'boris')}`);
  await expect(question).toHaveCount(0);
  await other.close();

  await page.goto(`/sr/qrdeposit/${deposit}?extkn=${await createExternalToken(platform, 'ana')}`);
  await expect(question).toContainText('500 RSD');
  await question.getByRole('button', { name: 'Da' }).click();
  await expect(page.getByRole('alertdialog', { name: 'Uplata je uspešna.' })).toBeVisible();
  await expect(page).toHaveURL('/sr/pocetna');
  expect([await balanceOf(platform, 'ana'), await balanceOf(platform, 'boris')]).toEqual([13_000, 320.5]);
});

test('causes no layout shifts for a user who has not finished the registration', async ({
  page,
  platform,
}) => {
  await logInWithoutForm(page, platform, 'newcomer');
  const layoutShift = await trackLayoutShifts(page);
  await page.goto('/sr/pocetna');
  const finish = page.getByRole('button', { name: 'Završi registraciju' });
  const live = () => page.locator('qz-nav-bottom:visible').getByText('Uživo').click();
  await expect(finish).toBeVisible();
  await live();
  await expect(finish).toBeHidden();
  await page.goBack();
  await expect(finish).toBeVisible();
  expect(await layoutShift()).toBeLessThan(0.01);
});

test('keeps showing the balance while the user changes pages', async ({ page, platform }) => {
  await logInWithoutForm(page, platform, 'ana');
  await page.goto('/sr/pocetna');
  // During the transition, both pages are visible.
  const bar = page.locator('qz-nav-top:visible').last();
  await expect(bar).toContainText('12.500,00');
  await page.evaluate(() => {
    const seen = Object.assign(window, { bare: 0 });
    const { port1, port2 } = new MessageChannel();
    // Runs after the frame has been painted.
    port1.onmessage = () => {
      const bars = document.querySelectorAll(
        '.ion-page:not(.ion-page-hidden, .ion-page-invisible) qz-nav-top',
      );
      if ([...bars].some((shown) => !shown.textContent.includes('12.500,00'))) seen.bare++;
    };
    const follow = () => {
      port2.postMessage(null);
      requestAnimationFrame(follow);
    };
    follow();
  });
  for (const name of ['Uživo', 'Kazino']) {
    await page.locator('qz-nav-bottom:visible').getByText(name).click();
    await expect(page).toHaveURL(name === 'Uživo' ? /uzivo/ : /kazino|casino/);
    await expect(bar).toContainText('12.500,00');
  }
  expect(await page.evaluate(() => (window as unknown as { bare: number }).bare)).toBe(0);
});

test('shows one banner after the other', async ({ page }) => {
  await page.goto('/en/home');
  for (const number of [1, 2]) {
    await expect(page.getByRole('button', { name: `Promo ${number}` })).toHaveAttribute(
      'aria-current',
      'true',
    );
  }
});

test('shows the first banner before the others have loaded', async ({ page }) => {
  await page.route('**/allImages.json*', () => undefined);
  await page.goto('/en/home');
  const picture = page.locator('.banner > img');
  await expect(picture).toBeVisible();
  await expect
    .poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBeGreaterThan(0);
});
