import { disableRevealTimeout } from './layout-shifts.ts';
import { expect, test } from './platform-fixture.ts';

/** The toolbar of this edition has every kind of entry. */
test.use({ edition: 'korba', showcase: true, viewport: { width: 1280, height: 800 } });

test('scrolls a full toolbar with the arrows, and opens the page of each kind of entry', async ({ page }) => {
  test.slow();
  await page.goto('/ba/rezultati');
  const products = page.locator('qz-scroll-toolbar');
  const entry = (name: string) => products.getByText(name, { exact: true });
  const more = products.locator('.secondary .next');
  await expect(entry('Stari sajt')).toBeAttached();
  await expect(entry('VIP KLUB')).not.toBeInViewport();
  await expect(more).toBeVisible();
  await expect(async () => {
    // At the end of the toolbar the arrow disappears, on a busy machine later than the check below.
    if (await more.count()) await more.click({ timeout: 500 });
    await expect(more).toHaveCount(0, { timeout: 1000 });
  }).toPass();
  await expect(entry('VIP KLUB')).toBeInViewport({ ratio: 0.9 });

  for (const [name, address] of [
    ['Top mečevi', /top-mecevi$/],
    ['Bonus tip', /bonus-/],
    ['Uskoro', /vremenska-ponuda$/],
    ['Ekspres tiketi', /brzi-tiketi$/],
    ['Golden Seven', /KOR_CASINO\/\d+\/golden-seven$/],
    ['Kup centar', /CUP_WEEK$/],
    ['Početna', /pocetna$/],
  ] as const) {
    await entry(name).click();
    await expect(page).toHaveURL(address);
  }

  const opened = page.waitForEvent('popup');
  await entry('Stari sajt').click();
  await expect((await opened).getByRole('heading')).toHaveText('Stari sajt');
});

for (const [name, address] of [
  ['Top mečevi', /top-mecevi$/],
  ['Golden Seven', /golden-seven$/],
] as const) {
  test(`opens ${name} from the toolbar, even if it is clicked before its code has loaded`, async ({
    page,
  }) => {
    await disableRevealTimeout(page);
    const release = Promise.withResolvers<void>();
    await page.route('**/every-visit-*.js', (route) => release.promise.then(() => route.continue()));
    await page.goto('/ba/rezultati');
    await page.locator('qz-scroll-toolbar').getByText(name, { exact: true }).click();
    release.resolve();
    await expect(page).toHaveURL(address);
  });
}
