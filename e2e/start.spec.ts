import { LATER_SCRIPTS, expect, test } from './platform-fixture.ts';

test.describe('a visitor', () => {
  test('is redirected from the root URL to the home page in the default language', async ({ page }) => {
    await page.goto('/');
    await expect(page).toHaveURL('/sr/pocetna');
    await expect(page.getByRole('heading', { level: 1 })).toHaveText('Korvan, početna strana');
    await expect(page.getByRole('heading', { name: 'Top mečevi' })).toBeVisible();
    await page.goBack().catch(() => null);
    await expect(page).not.toHaveURL('/');
  });

  test('can open a page in another language and stays there', async ({ page }) => {
    await page.goto('/en/sport-betting/top-matches');
    await expect(page).toHaveURL('/en/sport-betting/top-matches');
    expect(await page.evaluate(() => localStorage.getItem('lang'))).toBe('en');
  });

  test('stays on the page when the window changes from phone to desktop and back', async ({ page }) => {
    await page.goto('/sr/rezultati');
    await expect(page.locator('#main-content')).toBeVisible();
    await page.setViewportSize({ width: 1600, height: 900 });
    await expect(page.locator('.DESK-main-page-wrapper')).toBeVisible();
    await expect(page).toHaveURL('/sr/rezultati');
    await page.setViewportSize({ width: 390, height: 844 });
    await expect(page.locator('#main-content')).toBeVisible();
    await expect(page).toHaveURL('/sr/rezultati');
  });

  for (const width of [390, 1600]) {
    test(`gets the first data before the main script loads, and requests nothing twice, at ${width} pixels`, async ({
      page,
    }) => {
      await page.setViewportSize({ width, height: 844 });
      const requests: string[] = [];
      page.on('request', (request) => requests.push(request.url()));
      const isRequested = (name: string) => requests.some((address) => address.includes(name));
      const prefetched: string[] = [];
      await page.route(/\/main-\w+\.js$/, async (route) => {
        const last = ['/isAllowedAccess.json', '/parametersData.json', '/images.json'];
        await expect.poll(() => last.every(isRequested)).toBe(true);
        prefetched.push(...requests.filter((address) => /properties|vudo|restapi/.test(address)));
        await route.continue();
      });
      await page.goto('/en/home');
      await expect(page.locator('qz-live-odd').first()).toBeVisible();
      expect(requests.filter((address) => prefetched.includes(address)).toSorted()).toEqual(
        prefetched.toSorted(),
      );
    });
  }

  test('loads only what the first odds need until they are visible', async ({ page }) => {
    await page.addInitScript(() => {
      const observer = new MutationObserver(() => {
        if (!document.querySelector('.odd-btn')) return;
        performance.mark('odd');
        observer.disconnect();
      });
      observer.observe(document, { childList: true, subtree: true });
    });
    await page.goto('/en/home');
    await expect(page.locator('.odd-btn').first()).toBeVisible();
    const requests = await page.evaluate(() => {
      const [odd] = performance.getEntriesByName('odd');
      const before = performance.getEntriesByType('resource').filter((one) => one.startTime < odd!.startTime);
      return before.map(({ name }) => new URL(name).pathname);
    });
    const program = /\/(main|styles)-\w+\.\w+$|\/icon\.svg$|^\/face\//;
    // A few hundred bytes each.
    const uiKit = /^\/p-[\w-]+\.js$/;
    const settings =
      /\/(properties|languages|(iParameters|parametersData|isAllowedAccess)\.json|translation\/.*)$/;
    const banner = /\/(images\.json|img\/.*)$/;
    const offer = /\/(events\/en|ttg_lang|bp\/mob|sports|feed)$/;
    expect(requests.some((path) => offer.test(path))).toBe(true);
    const needed = [program, uiKit, settings, banner, offer];
    expect(requests.filter((path) => !needed.some((kind) => kind.test(path)))).toEqual([]);
  });

  test('activates the account only once, even if the window changes to desktop', async ({ page }) => {
    const activations: string[] = [];
    await page.route('**/user/activate.html*', (route) => {
      activations.push(route.request().url());
      return route.fulfill({ json: { vudoResponseStatus: 'OK', message: 'Nalog je aktiviran.' } });
    });
    await page.goto('/en/activate-account/7/x');
    await expect(page.getByRole('alertdialog')).toContainText('Nalog je aktiviran.');
    await page.setViewportSize({ width: 1600, height: 900 });
    await expect(page.locator('.DESK-main-page-wrapper qz-prematch-block').first()).toBeVisible();
    await expect(page.getByRole('alertdialog')).toHaveCount(1);
    expect(activations).toHaveLength(1);
  });

  test('is asked for the activation code only once, even if the window changes to desktop', async ({
    page,
  }) => {
    await page.goto('/en/activate-account-with-code/7/x');
    await expect(page.getByRole('alertdialog').getByRole('textbox')).toBeVisible();
    await page.setViewportSize({ width: 1600, height: 900 });
    await expect(page.locator('.DESK-main-page-wrapper qz-prematch-block').first()).toBeVisible();
    await expect(page.getByRole('alertdialog')).toHaveCount(1);
  });

  for (const width of [390, 1600]) {
    test(`is asked for it at ${width} pixels on every click on the link, but not on going back`, async ({
      page,
    }) => {
      await page.setViewportSize({ width, height: 844 });
      await page.route('**/allImages.json*', async (route) => {
        const response = await route.fetch();
        const link = '"externalLink":"/en/activate-account-with-code/7/x"';
        return route.fulfill({
          body: (await response.text()).replace(/"externalLink":("[^"]*"|null)/g, link),
        });
      });
      await page.goto('/en/home');
      const dialog = page.getByRole('alertdialog');
      const topMatches = page.getByRole('button', { name: 'Top matches', exact: true });
      for (const _ of ['first', 'second']) {
        await page.locator('qz-home-banner img').filter({ visible: true }).first().click();
        await expect(dialog.getByRole('textbox')).toBeVisible();
        await page.keyboard.press('Escape');
        await expect(dialog).toHaveCount(0);
        await topMatches.filter({ visible: true }).click();
        await expect(page).toHaveURL(/top-matches$/);
        await page.goBack();
        await expect(page).toHaveURL(/activate/);
        await expect(topMatches.filter({ visible: true })).toBeVisible();
        await expect(dialog).toHaveCount(0);
        await page.goBack();
        await expect(page).toHaveURL(/home$/);
      }
    });
  }

  for (const [what, address, width] of [
    ['an account page', '/sr/transakcije', 390],
    ['the login on a desktop', '/sr/prijava', 1600],
    ['a game that no longer exists', '/sr/igra/FAZI/1/gone', 390],
  ] as const) {
    test(`can go back after opening a link to ${what}`, async ({ page }) => {
      await page.setViewportSize({ width, height: 844 });
      await page.goto('/info/cookies.html');
      await page.goto(address);
      await expect(page.locator('qz-home-banner').first()).toBeVisible();
      await expect(page).toHaveURL(/\/sr\/(pocetna|prijava)$/);
      await page.goBack();
      await expect(page).toHaveURL('/info/cookies.html');
    });
  }

  test('opens the most likely next page without loading more code', async ({ page }) => {
    const scripts: string[] = [];
    page.on('request', (request) => LATER_SCRIPTS.test(request.url()) && scripts.push(request.url()));
    await page.goto('/en/home');
    await page.getByRole('button', { name: 'Accept' }).click();
    // The files are preloaded one after the other, and the login is the last one.
    await expect.poll(() => scripts.some((address) => address.includes('/login-'))).toBe(true);
    const before = scripts.length;
    await page.getByRole('link', { name: 'Live' }).click();
    await expect(page).toHaveURL('/en/live-betting');
    await expect(page.locator('qz-live-offer-page qz-live-odd').first()).toBeVisible();
    expect(scripts.slice(before)).toEqual([]);
  });

  test('chooses another language and gets its texts and URLs', async ({ page }) => {
    await page.setViewportSize({ width: 1600, height: 900 });
    await page.goto('/sr/rezultati');
    await page.locator('qz-footer select').selectOption('en');
    await expect(page).toHaveURL('/en/home');
    await expect(page.getByRole('heading', { name: 'Top matches' })).toBeVisible();
    await page.reload();
    await expect(page).toHaveURL('/en/home');
  });

  test('is asked only once for consent to cookies', async ({ page }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'Prihvatam' }).click();
    await expect(page.locator('#cookies-modal')).toBeHidden();
    await page.reload();
    await expect(page.locator('#main-content')).toBeVisible();
    await expect(page.locator('#cookies-modal')).toBeHidden();
  });
});

test.describe('if the platform fails during the start', () => {
  test('shows an error, and starts by itself when the platform responds again', async ({
    page,
    platform,
  }) => {
    await platform.steer('faults', { path: '/properties', status: 503, times: 5 });
    await page.goto('/');
    await expect(page.getByRole('alertdialog')).toContainText('Internet connection is not stable');
    await expect(page).toHaveURL('/sr/pocetna');
    await expect(page.getByRole('alertdialog')).toBeHidden();
  });

  test('repeats only the request that failed', async ({ page, platform }) => {
    await platform.steer('faults', { path: '/parametersData.json', status: 503, times: 2 });
    const requests: string[] = [];
    page.on('request', (request) => requests.push(new URL(request.url()).pathname));
    const count = (name: string) => requests.filter((path) => path.endsWith(name)).length;
    await page.goto('/');
    await expect(page.getByRole('alertdialog')).toBeVisible();
    await expect(page).toHaveURL('/sr/pocetna');
    await expect(page.getByRole('alertdialog')).toBeHidden();
    expect(['/parametersData.json', '/languages', '/isAllowedAccess.json'].map(count)).toEqual([3, 1, 1]);
  });

  test('uses the default language if the language file fails to load', async ({ page, platform }) => {
    await platform.steer('faults', { path: '/en.json', status: 500 });
    await page.goto('/en/home');
    await expect(page.getByRole('heading', { name: 'Top mečevi' })).toBeVisible();
  });

  test('shows no page without texts if all language files fail to load', async ({ page, platform }) => {
    await platform.steer('faults', { path: '/translation/', status: 503 });
    await page.goto('/en/home');
    await expect(page.getByRole('alertdialog')).toBeVisible();
    await expect(page.locator('ion-app')).toHaveCount(0);
    const liveOffer = page.waitForRequest((request) => request.url().includes('/live/subscribe/en'));
    await platform.steer('reset');
    await expect(page.getByRole('heading', { name: 'Top matches' })).toBeVisible();
    await liveOffer;
    await expect(page.getByRole('alertdialog')).toBeHidden();
    await expect(page).toHaveURL('/en/home');
  });

  test('loads what is missing when the push connection is opened again', async ({ page, platform }) => {
    await platform.steer('faults', { path: '/translate/sr/sports', status: 503, times: 1 });
    await page.goto('/');
    await expect.poll(() => platform.steer('push/connections')).toHaveLength(1);
    const requested = page.waitForRequest((request) => request.url().includes('/translate/sr/sports'));
    await platform.steer('push/drop');
    await requested;
  });

  test('shows the odds after the tip types have been loaded again', async ({ page, platform }) => {
    await platform.steer('faults', { path: '/ttg_lang', status: 500, times: 1 });
    await page.goto('/');
    await expect(page.locator('qz-live-odd').first()).toBeVisible();
  });

  test('shows the link to the casino after its settings have been loaded again', async ({
    page,
    platform,
  }) => {
    await platform.steer('faults', { path: '/getLobbiesHomeRoomsConfig.json', status: 503, times: 2 });
    await page.goto('/en/home');
    await expect(page.locator('qz-nav-bottom').getByRole('link', { name: 'Casino' })).toBeVisible();
  });
});

test.describe('if the platform refuses the visitor', () => {
  const refusal = { message: 'Ponuda nije dostupna u vašoj zemlji.', reason: 'COUNTRY_BLOCKED' };

  for (const [view, width] of [
    ['phone', 390],
    ['desktop', 1600],
  ] as const) {
    test(`shows the reason on a ${view}, and no links`, async ({ page, platform }) => {
      await platform.steer('refusal', refusal);
      await page.setViewportSize({ width, height: 844 });
      await page.goto('/sr/rezultati');
      await expect(page.getByText(refusal.message)).toBeVisible();
      await expect(page.getByText('the offer is not available in your country')).toBeVisible();
      await expect(page).toHaveURL('/sr/pocetna');
      await expect(page.getByRole('link')).toHaveCount(0);
      await expect(page.getByRole('combobox')).toHaveCount(0);

      await page.goBack();
      await expect(page).toHaveURL('about:blank');
    });
  }

  test('shows the page that the platform names instead', async ({ page, platform }) => {
    await platform.steer('refusal', { ...refusal, redirectUrl: '/info/cookies.html?lang=en' });
    await page.goto('/');
    const frame = page.frameLocator('qz-blocked-access iframe');
    await expect(frame.getByRole('heading', { name: 'Cookie policy' })).toBeVisible();
  });
});
