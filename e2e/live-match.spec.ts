import type { Page } from '@playwright/test';
import { alertOf, fetchRecords, playButton, slip } from './bet-slip-helpers.ts';
import { odds, openMatch, prepareRunningMatch } from './live-match-helpers.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const tips = (page: Page) => slip(page).locator('qz-ticket-match');
/** The odds button for the home team in the first market. */
const homeOdd = (page: Page) => page.locator('qz-live-bets-special .live-odd').first();

test.use({ viewport: { width: 1600, height: 900 } });

/** Opens a match whose clock is stopped, so that only the test changes its odds. */
async function open(page: Page, platform: TestPlatform) {
  const match = await prepareRunningMatch(platform);
  const setOdd = (value: number) =>
    platform.steer(`live/matches/${match.code}/odds`, { tipType: 1, specialValue: 'NULL', value });
  const setStatus = (ls: 'RUNNING' | 'STOPPED') =>
    platform.steer(`live/matches/${match.code}`, { state: { ls } });
  await setOdd(3);
  await openMatch(page, platform, match);
  return { ...match, setOdd, setStatus };
}

for (const where of ['match page', 'list'] as const) {
  test(`locks the odds of a stopped match in the ${where}, and unlocks them when it continues`, async ({
    page,
    platform,
  }) => {
    const match = await open(page, platform);
    if (where === 'list') await page.getByRole('button', { name: 'Back' }).click();
    const row = page.locator('qz-live-match').filter({ hasText: match.home });
    const odd = where === 'list' ? row.locator('.live-odd').first() : homeOdd(page);
    await expect(odd).toContainText('3.00');
    await match.setStatus('STOPPED');
    await expect(odd).toHaveClass(/locked/);
    await odd.click({ force: true });
    await expect(odd).not.toHaveClass(/active-odd/);

    await match.setStatus('RUNNING');
    await odd.click();
    await expect(odd).toHaveClass(/active-odd/);
    await playButton(page).click();
    await expect(alertOf(page)).toContainText('Good luck!');
    expect((await fetchRecords(platform)).tickets).toMatchObject([{ stake: 100, state: 'open' }]);
  });
}

test('shows an odd that changed without the client noticing, before the bet is placed', async ({
  page,
  platform,
}) => {
  const match = await open(page, platform);
  await homeOdd(page).click();
  await expect(tips(page)).toContainText('3.00');
  // The client does not receive this change. Only the platform has the new odd.
  await platform.steer('live/streams/stall');
  await match.setOdd(2);
  await playButton(page).click();
  await expect(tips(page)).toContainText('changed from 3.00 to 2.00');
  expect((await fetchRecords(platform)).tickets).toEqual([]);

  await tips(page).getByRole('button', { name: 'Accept' }).click();
  await playButton(page).click();
  await expect(alertOf(page)).toContainText('Good luck!');
});

test('rejects a bet on a match that was stopped without the client noticing', async ({ page, platform }) => {
  const match = await open(page, platform);
  await platform.steer('live/streams/stall');
  await match.setStatus('STOPPED');
  await homeOdd(page).click();
  await playButton(page).click();
  await expect(alertOf(page)).toContainText('no longer available');
  expect((await fetchRecords(platform)).tickets).toEqual([]);
});

for (const [screen, viewport] of [
  ['phone', { width: 390, height: 844 }],
  ['desktop', { width: 1600, height: 900 }],
] as const) {
  test(`on a ${screen}, keeps the score and the market filter in view, and shows the names only once`, async ({
    page,
    platform,
  }) => {
    await page.setViewportSize(viewport);
    const match = await prepareRunningMatch(platform);
    await openMatch(page, platform, match);
    /** Returns how many times the name of the home team is visible and not covered. */
    const countVisibleNames = () =>
      page
        .locator('qz-live-match-head')
        .getByText(match.home, { exact: true })
        .evaluateAll((names) => {
          const isOnTop = (name: Element) => {
            const { x, y, width, height } = name.getBoundingClientRect();
            return name.contains(document.elementFromPoint(x + width / 2, y + height / 2));
          };
          return names.filter(isOnTop).length;
        });
    await expect.poll(countVisibleNames).toBe(1);

    const [line, lines] = [page.locator('qz-live-match-head .line'), page.locator('qz-bet-lines')];
    await odds(page).nth(20).hover();
    await page.mouse.wheel(0, 600);
    await platform.steer(`live/matches/${match.code}`, { score: [1, 0] });
    await expect(line).toContainText("1:0 20'");
    await expect.poll(countVisibleNames).toBe(1);
    for (const staying of [line, lines]) await expect(staying).toBeInViewport({ ratio: 1 });

    await lines.getByRole('button', { name: 'Handicaps' }).click();
    await expect(page.locator('qz-match-special-group')).toHaveCount(1);
    await expect(page.locator('qz-match-special-group').getByRole('heading')).toBeInViewport({ ratio: 1 });
    await expect.poll(countVisibleNames).toBe(1);
  });
}

test('moves the score of a match together with the top bar of a phone', async ({ page, platform }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openMatch(page, platform, await prepareRunningMatch(platform));
  await odds(page).nth(9).hover();
  await page.mouse.wheel(0, 900);
  await expect(page.getByRole('banner')).not.toBeInViewport();
  const gaps = page.evaluate(async () => {
    const [bar, line] = ['header', 'qz-live-match-head .line'].map((part) =>
      document.querySelector(`qz-live-match-special ${part}`)!,
    );
    const found = new Set<number>();
    while (bar!.getBoundingClientRect().top < 0) {
      found.add(Math.round(line!.getBoundingClientRect().top - bar!.getBoundingClientRect().bottom));
      await new Promise(requestAnimationFrame);
    }
    return [...found];
  });
  await page.mouse.wheel(0, -50);
  expect(await gaps).toEqual([0]);
});

test('locks the odds if their feed is closed while the page loads', async ({ page, platform }) => {
  const release = Promise.withResolvers<void>();
  await page.routeWebSocket(/\/ws3\//, async (socket) => {
    await release.promise;
    socket.connectToServer();
  });
  const { externalId } = await open(page, platform);
  await platform.steer(`live/feeds/${externalId.split('_')[0]}`, { manualBetDisabled: true });
  await expect(homeOdd(page)).not.toHaveClass(/locked/);
  release.resolve();
  await expect(homeOdd(page)).toHaveClass(/locked/);
});
