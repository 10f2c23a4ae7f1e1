import type { Page, Route } from '@playwright/test';
import { fetchRecords, openSlip, slip } from './bet-slip-helpers.ts';
import { type Media, odds, openMatch, prepareRunningMatch } from './live-match-helpers.ts';
import { expect, test } from './platform-fixture.ts';

const FRAMES = (number: string): Media => ({ ss: 'BRS', mte: true, eid: `BA_${number}` });
const WIDGET = (number: string): Media => ({ ss: 'FC', fci: number, eid: `BR_${number}` });

const mediaButton = (page: Page, name: string) =>
  page.locator('qz-live-match-media').getByRole('button', { name });
const video = (page: Page) => page.locator('video');
const playedTime = (page: Page) => video(page).evaluate((film: HTMLVideoElement) => film.currentTime);

for (const [kind, media] of Object.entries({ FRAMES, WIDGET })) {
  test(`starts the stream and the tracker, and lets the user switch them off and on (${kind})`, async ({
    page,
    platform,
  }) => {
    const match = await prepareRunningMatch(platform, media);
    await openMatch(page, platform, match);
    const tracker =
      kind === 'FRAMES' ? page.frameLocator('#lmtIframe').locator('.pitch') : page.locator('.pitch');
    await expect(tracker).toBeVisible();
    await expect.poll(() => playedTime(page)).toBeGreaterThan(0.5);

    await mediaButton(page, 'Stream').click();
    await mediaButton(page, 'Tracker').click();
    await expect(tracker).toHaveCount(0);
    await expect(video(page)).toHaveCount(0);
    await mediaButton(page, 'Tracker').click();
    await expect(tracker).toBeVisible();
  });
}

test('does not move the odds of a match when its stream and its tracker load', async ({ page, platform }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.addInitScript(() => {
    const tops = new Set<number>();
    Object.assign(window, { tops });
    const look = () => {
      const odds = document.querySelector('qz-live-bets-special .live-odd');
      if (odds) tops.add(Math.round(odds.getBoundingClientRect().top));
      requestAnimationFrame(look);
    };
    look();
  });
  await openMatch(page, platform, await prepareRunningMatch(platform, WIDGET));
  await expect(page.locator('.pitch')).toBeVisible();
  await expect.poll(() => playedTime(page)).toBeGreaterThan(0);
  expect(await page.evaluate(() => [...(window as unknown as { tops: Set<number> }).tops])).toHaveLength(1);
});

test('tells a user why they may not watch the stream, but only when they try to', async ({
  page,
  platform,
}) => {
  await openMatch(page, platform, await prepareRunningMatch(platform, FRAMES), 'newcomer');
  await expect(mediaButton(page, 'Tracker')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await mediaButton(page, 'Stream').click();
  await expect(page.getByRole('alertdialog')).toContainText('at least 20  din in your account');
  await expect(video(page)).toHaveCount(0);
});

test('starts the stream if the user taps its button before it is known whether they may watch it', async ({
  page,
  platform,
}) => {
  const match = await prepareRunningMatch(platform, FRAMES);
  await platform.steer('faults', { path: '/isLiveStreamAllowed', delay: 5000, times: 1 });
  await openMatch(page, platform, match);
  await mediaButton(page, 'Stream').click();
  await expect.poll(() => playedTime(page)).toBeGreaterThan(0);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

for (const [action, media, leave] of [
  ['goes back', FRAMES, (page: Page) => page.getByRole('button', { name: 'Back' }).click()],
  ['opens the home page', WIDGET, (page: Page) => page.getByRole('link', { name: 'Korvan' }).last().click()],
  // The page of the match remains in the DOM below the next one.
  [
    'opens the account page',
    FRAMES,
    (page: Page) =>
      page
        .getByLabel(/^My account/)
        .filter({ visible: true })
        .first()
        .click(),
  ],
] as const) {
  test(`stops the stream and the tracker when the user ${action}`, async ({ page, platform }) => {
    await openMatch(page, platform, await prepareRunningMatch(platform, media));
    await expect.poll(() => playedTime(page)).toBeGreaterThan(0.5);
    await leave(page);
    await expect(page).not.toHaveURL(/special/);
    await expect(page.locator('video, iframe, .pitch')).toHaveCount(0);
    const requests: string[] = [];
    page.on('request', (request) => requests.push(request.url()));
    await page.waitForTimeout(6000);
    expect(requests.filter((url) => /video-stream|match-tracker/.test(url))).toEqual([]);
  });
}

test.describe('with an active service worker', () => {
  test.use({ serviceWorkers: 'allow' });

  test('still loads the iframes of a match from their provider', async ({ page, platform }) => {
    await openMatch(page, platform, await prepareRunningMatch(platform, FRAMES));
    await expect.poll(() => page.evaluate(() => !!navigator.serviceWorker.controller)).toBe(true);
    await page.reload();
    await expect(page.frameLocator('#lmtIframe').locator('.pitch')).toBeVisible();
  });
});

const FAILURES: Record<string, (route: Route) => Promise<unknown>> = {
  'return an error': (route) => route.fulfill({ status: 500 }),
  'never respond': () => new Promise(() => undefined),
  'return invalid data': (route) => route.fulfill({ status: 200, body: '({ no: "sense" })' }),
};
for (const [how, answer] of Object.entries(FAILURES)) {
  for (const [kind, media] of Object.entries({ FRAMES, WIDGET })) {
    test(`keeps the match usable if its stream and its tracker ${how} (${kind})`, async ({
      page,
      platform,
    }) => {
      const errors: Error[] = [];
      page.on('pageerror', (error) => errors.push(error));
      await page.route(/external\/(video-stream|match-tracker)/, answer);
      await openMatch(page, platform, await prepareRunningMatch(platform, media));
      await expect(mediaButton(page, 'Tracker')).toHaveAttribute('aria-pressed', 'true');
      await odds(page).first().click();
      await openSlip(page);
      await expect(slip(page).locator('qz-ticket-match')).toHaveCount(1);
      expect(errors).toEqual([]);
    });
  }
}

const builder = (page: Page) => page.frameLocator('#exe-bet-builder');

/** Combines the first tips of two markets and places the bet in the bet builder. */
async function placeBuilderBet(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Bet builder' }).click();
  for (const market of [0, 1]) {
    await builder(page).locator('fieldset').nth(market).locator('button').first().click();
  }
  await builder(page).getByRole('button', { name: 'Place bet' }).click();
}

for (const [feed, stake] of [
  ['BA', 20],
  ['BG', 70],
] as const) {
  test(`pays in a bet from the bet builder of ${feed}`, async ({ page, platform }) => {
    await openMatch(
      page,
      platform,
      await prepareRunningMatch(platform, (number) => ({ eid: `${feed}_${number}` })),
    );
    await placeBuilderBet(page);
    if (feed === 'BG') {
      const prompt = page.locator('qz-betbuilder-payin-prompt');
      await prompt.getByRole('textbox').fill('70');
      await prompt.getByRole('button', { name: 'Place bet' }).click();
    }
    await expect(page.getByRole('alertdialog')).toContainText('Good luck!');
    expect((await fetchRecords(platform)).tickets).toMatchObject([{ stake, state: 'open' }]);
    // The bet builder is empty again.
    await expect(builder(page).locator('[aria-pressed=true]')).toHaveCount(0);
  });
}

test('places no bet if the bet builder sends invalid data', async ({ page, platform }) => {
  const invalidMessage = { path: '/bet-builder/message.json', status: 200 };
  await platform.steer('faults', { ...invalidMessage, body: { action: 'PlaceBet', body: 'all' }, times: 1 });
  await openMatch(page, platform, await prepareRunningMatch(platform, (number) => ({ eid: `BA_${number}` })));
  await placeBuilderBet(page);
  await expect(builder(page).getByRole('status')).toContainText('outside the limits');
  await page.getByRole('button', { name: 'Markets' }).click();
  await expect(odds(page).first()).toBeVisible();
  expect((await fetchRecords(platform)).tickets).toEqual([]);
});
