import type { Page } from '@playwright/test';
import { acceptCookies } from './account.ts';
import { homeOdd, openTopMatches, slip } from './bet-slip-helpers.ts';
import { expect, test } from './platform-fixture.ts';

const bar = (page: Page) => page.locator('qz-nav-bottom').filter({ visible: true });
const menu = (page: Page) => page.locator('qz-side-menu');
const slipButton = (page: Page) => bar(page).getByRole('button', { name: /^Ticket/ });

test('opens any page from any other with two taps', async ({ page }) => {
  await page.goto('/en/results');
  await acceptCookies(page);
  for (const [entry, heading] of [
    ['Top matches', 'Top matches'],
    ['Ticket check', 'Ticket check'],
    ['Live', 'Live'],
    ['Results', 'Results'],
  ] as const) {
    // During the transition, both pages are visible.
    await expect(bar(page)).toHaveCount(1);
    await bar(page).getByRole('button', { name: 'Menu' }).click();
    await menu(page).getByRole('link', { name: entry, exact: true }).click();
    await expect(menu(page)).not.toBeInViewport();
    const title = page.locator('qz-page').filter({ visible: true }).getByRole('heading', { name: heading });
    await expect(title.first()).toBeVisible();
  }
  await bar(page).getByRole('link', { name: 'Offer' }).click();
  await expect(bar(page).locator('[aria-current=page]')).toHaveText('Offer');
  await expect(bar(page)).toHaveCount(1);

  await bar(page).getByRole('button', { name: 'Menu' }).click();
  await expect(menu(page)).toBeInViewport();
  await page.goBack();
  await expect(page).toHaveURL(/results$/);
  await expect(menu(page)).not.toBeInViewport();
});

test('closes a dialog when the user leaves its page', async ({ page }) => {
  await page.goto('/en/results');
  await acceptCookies(page);
  await bar(page).getByRole('button', { name: 'Menu' }).click();
  await menu(page).getByRole('link', { name: 'Top matches', exact: true }).click();
  await page.locator('qz-top-offer').getByRole('button', { name: 'Football', exact: true }).click();
  await page.getByRole('button', { name: 'Arrange the markets' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/results$/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await bar(page).getByRole('button', { name: 'Menu' }).click();
  await expect(menu(page)).toBeInViewport();
});

test('restores the browser history after the user has followed links in a dialog', async ({ page }) => {
  await page.goto('/sr/pocetna');
  const here = await page.evaluate(() => navigation.currentEntry!.index);
  await page.locator('qz-cookies-consent-modal').getByRole('button', { name: 'Saznaj više' }).click();
  const shown = page.frameLocator('qz-iframe iframe').locator('body');
  for (const hash of ['#one', '#two']) await shown.evaluate((_, to) => location.assign(to), hash);
  await page.locator('qz-iframe').getByRole('button').click();
  await expect.poll(() => page.evaluate(() => navigation.currentEntry!.index)).toBe(here);
});

test('opens the slip with one tap, and shows the number of tips and the total odds in the bar', async ({
  page,
  platform,
}) => {
  await openTopMatches(page, platform);
  await expect(slipButton(page)).toHaveText('Ticket');
  await homeOdd(page, 4).click();
  await homeOdd(page, 5).click();
  // The odds may change at any moment.
  await expect(async () => {
    const odds = await Promise.all(
      [4, 5].map(async (row) => Number(/[\d.]+$/.exec((await homeOdd(page, row).innerText()).trim())![0])),
    );
    const total = (odds[0]! * odds[1]!).toFixed(2);
    await expect(slipButton(page)).toHaveAccessibleName(`Ticket: 2, ${total}`, { timeout: 1000 });
  }).toPass();

  await page.goto('/en/results');
  await expect(slipButton(page)).toHaveAccessibleName(/^Ticket: 2, \d+\.\d\d$/);
  const total = (await slipButton(page).getAttribute('aria-label'))!.split(' ').at(-1)!;
  await slipButton(page).click();
  await expect(slip(page)).toBeInViewport();
  await expect(slip(page)).toContainText(total);
});

test('reserves space in the bar for links that appear later', async ({ page }) => {
  const release = Promise.withResolvers<void>();
  await page.route('**/getLobbiesHomeRoomsConfig*', (route) => release.promise.then(() => route.continue()));
  await page.goto('/en/results');
  const entries = bar(page).locator('.links > *');
  const positions = () => entries.evaluateAll((all) => all.map((entry) => entry.getBoundingClientRect().x));
  await expect(bar(page).getByRole('link', { name: 'Live' })).toBeVisible();
  await expect(bar(page).getByRole('link', { name: 'Casino' })).toBeHidden();
  const atFirst = await positions();
  release.resolve();
  await expect(bar(page).getByRole('link', { name: 'Casino' })).toBeVisible();
  expect(await positions()).toEqual(atFirst);
});

test('opens and closes a menu with the keyboard, and returns the focus', async ({ page }) => {
  await page.goto('/en/results');
  const button = bar(page).getByRole('button', { name: 'Menu' });
  await button.press('Enter');
  await expect(page.locator('ion-menu', { has: menu(page) })).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(page.locator('ion-menu :focus')).toHaveCount(1);
  await page.keyboard.press('Escape');
  await expect(menu(page)).not.toBeInViewport();
  await expect(button).toBeFocused();
});

test('skips the bars to the content, or all odds to the slip, with the keyboard', async ({ page }) => {
  await page.goto('/en/home');
  await acceptCookies(page);
  await expect(page.locator('qz-live-match').first()).toBeVisible();
  const skip = page.getByRole('button', { name: 'Skip to the content' });
  await skip.press('Enter');
  await page.keyboard.press('Tab');
  await expect(page.locator('ion-content :focus')).toHaveText('Register');
  await page.getByRole('button', { name: 'Skip to the ticket' }).press('Enter');
  await expect(page.locator('ion-menu qz-bet-slip')).toBeInViewport();
});

test('filters the page only while the search field is visible', async ({ page, platform }) => {
  await openTopMatches(page, platform);
  const rows = page.locator('qz-es-match-top');
  await expect(rows).toHaveCount(20);
  const search = page.getByRole('search');
  await search.getByRole('button', { name: 'Search' }).click();
  const field = search.getByRole('searchbox');
  await expect(field).toBeFocused();
  await field.fill('no team has this name');
  await expect(rows).toHaveCount(0);
  await search.getByRole('button', { name: 'Search' }).click();
  await expect(rows).toHaveCount(20);
});

test('does not render the bars again when the odds change', async ({ page }) => {
  await page.goto('/en/home');
  await expect(page.locator('qz-live-odd').first()).toBeVisible();
  // The link to the casino is the last one to appear.
  await expect(bar(page).getByRole('link', { name: 'Casino' })).toBeVisible();
  const changes = await page.evaluate(async () => {
    const count = { bars: 0, page: 0 };
    const watch = (selector: string, name: keyof typeof count) =>
      document.querySelectorAll(selector).forEach((element) => {
        const observer = new MutationObserver((records) => (count[name] += records.length));
        observer.observe(element, { subtree: true, childList: true, characterData: true, attributes: true });
      });
    watch('qz-nav-bottom, qz-nav-top', 'bars');
    watch('ion-content', 'page');
    // The odds may not change for up to a minute.
    for (let second = 0; second < 4 || (second < 60 && !count.page); second++) {
      await new Promise((resolve) => setTimeout(resolve, 1000));
    }
    return count;
  });
  expect(changes.page).toBeGreaterThan(0);
  expect(changes.bars).toBe(0);
});
