import { expect, test } from './platform-fixture.ts';

test.describe('on the desktop', () => {
  test.use({ viewport: { width: 1600, height: 900 } });

  test('scrolls a page with its footer, opens the next one at the top, and restores the position on going back', async ({
    page,
  }) => {
    await page.goto('/sr/status-tiketa');
    await page.addStyleTag({ content: 'qz-ticket-status-page form { padding-bottom: 3000px !important }' });
    const wrapper = page.locator('.DESK-main-page-wrapper');
    const scrollTop = () => wrapper.evaluate((element) => element.scrollTop);

    await page.locator('qz-ticket-status-page form input').first().hover();
    await page.mouse.wheel(0, 1200);
    await expect.poll(scrollTop).toBe(1200);
    // A click by Playwright would scroll the page.
    await page.locator('qz-nav-top-desktop .brand').evaluate((link: HTMLElement) => link.click());
    await expect(page).toHaveURL('/sr/pocetna');
    await expect.poll(scrollTop).toBe(0);
    await page.goBack();
    await expect.poll(scrollTop).toBe(1200);
    await wrapper.evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await expect(page.locator('qz-footer')).toBeInViewport();
  });
});

test('on a phone, hides the bars while the user scrolls down, and shows them on scrolling up or on focus', async ({
  page,
}) => {
  await page.goto('/sr/status-tiketa');
  await page.addStyleTag({ content: 'qz-ticket-status-page form { padding-bottom: 3000px !important }' });
  const bar = page.locator('qz-page qz-nav-top');
  await expect(bar).toBeInViewport();
  await page.locator('qz-ticket-status-page form input').first().hover();
  await page.mouse.wheel(0, 1200);
  await expect(bar).not.toBeInViewport();
  const menu = page.locator('qz-page qz-nav-bottom button').first();
  await expect(menu).not.toBeInViewport();
  await menu.focus();
  await expect(menu).toBeInViewport();
  await page.mouse.wheel(0, -300);
  await expect(bar).toBeInViewport();
});

test('loads the code of a page again if it failed to load', async ({ page }) => {
  let isLost = true;
  await page.route('**/*.js', async (route) => {
    const response = await route.fetch();
    const isPage = (await response.text()).includes('qz-top-offer');
    if (isPage && isLost) await route.abort();
    else await route.fulfill({ response });
  });
  await page.goto('/sr/sportsko-kladjenje/top-mecevi');
  await expect(page.getByText('Stranica nije mogla da se otvori')).toBeVisible();
  isLost = false;
  await expect(page.getByRole('heading', { name: 'Top mečevi' })).toBeVisible();
  await expect(page).toHaveURL('/sr/sportsko-kladjenje/top-mecevi');
  // Other files may still be loading.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
