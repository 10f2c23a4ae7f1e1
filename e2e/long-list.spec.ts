import type { Page } from '@playwright/test';
import { acceptCookies } from './account.ts';
import { expect, test } from './platform-fixture.ts';

interface Matches {
  readonly esMatches: readonly { readonly id: number }[];
}

const MATCHES = 90;
const rows = (page: Page) => page.locator('.ion-page:not(.ion-page-hidden) qz-es-match-top');

for (const viewport of [
  { width: 390, height: 844 },
  { width: 1600, height: 900 },
]) {
  test(`keeps the scroll position at ${viewport.width} pixels while the list grows and after visiting a match`, async ({
    page,
  }) => {
    await page.setViewportSize(viewport);
    // Return a fixed number of top matches, because the real one changes during the day.
    await page.route('**/offer/en/top/mob*', async (route) => {
      const response = await route.fetch();
      const { esMatches } = (await response.json()) as Matches;
      const many = Array.from({ length: MATCHES }, (_, i) => esMatches[i] ?? { ...esMatches[0]!, id: -i });
      await route.fulfill({ response, json: { esMatches: many } });
    });
    await page.goto('/en/sport-betting/top-matches');
    await acceptCookies(page);
    const read = rows(page).nth(18);
    await read.scrollIntoViewIfNeeded();
    const top = async () => Math.round((await read.boundingBox())!.y);
    const position = await top();
    await expect(rows(page).nth(30)).toBeAttached();
    await expect.poll(top).toBe(position);
    const arrow = page.locator('qz-match-special qz-back-button button:visible').first();
    for (const goBack of [() => page.goBack(), () => arrow.click()]) {
      await read.locator('.names').click();
      await expect(page).toHaveURL(/special/);
      await goBack();
      await expect(page).not.toHaveURL(/special/);
      await expect(read).toBeInViewport();
      await expect.poll(top).toBe(position);
    }

    await read.hover();
    await expect
      .poll(async () => {
        await page.mouse.wheel(0, 2000);
        return rows(page).count();
      })
      .toBe(MATCHES);
    await expect(rows(page).last()).toBeInViewport();
  });
}

test('starts at the top of the list when the user chooses another sport', async ({ page }) => {
  await page.goto('/en/sport-betting/top-matches');
  await acceptCookies(page);
  for (const sport of ['Football', 'All sports']) {
    await rows(page).nth(15).scrollIntoViewIfNeeded();
    await expect(rows(page).first()).not.toBeInViewport();
    await page.getByRole('button', { name: sport, exact: true }).click();
    await expect(rows(page).first()).toBeInViewport();
  }
});
