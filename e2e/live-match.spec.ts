import type { Page } from '@playwright/test';
import { alertOf, booksOf, playButton, slip } from './bet-slip-road.ts';
import { openMatch, runningMatch } from './live-match-road.ts';
import { type TestPlatform, expect, test } from './platform-fixture.ts';

const tips = (page: Page) => slip(page).locator('qz-ticket-match');
/** The odd of the home side in the first market. */
const homeWins = (page: Page) => page.locator('qz-live-bets-special .live-odd').first();

test.use({ viewport: { width: 1600, height: 900 } });

/** Stands still, so that only the test moves its odds. */
async function open(page: Page, platform: TestPlatform) {
  const match = await runningMatch(platform);
  const setOdd = (value: number) =>
    platform.steer(`live/matches/${match.code}/odds`, { tipType: 1, specialValue: 'NULL', value });
  const setStatus = (ls: 'RUNNING' | 'STOPPED') =>
    platform.steer(`live/matches/${match.code}`, { state: { ls } });
  await setOdd(3);
  await openMatch(page, platform, match);
  return { ...match, setOdd, setStatus };
}

for (const where of ['match page', 'list'] as const) {
  test(`a stopped match takes no bet in the ${where}, and takes it again when it goes on`, async ({
    page,
    platform,
  }) => {
    const match = await open(page, platform);
    if (where === 'list') await page.getByRole('button', { name: 'Back' }).click();
    const row = page.locator('qz-live-match').filter({ hasText: match.home });
    const odd = where === 'list' ? row.locator('.live-odd').first() : homeWins(page);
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
    expect((await booksOf(platform)).tickets).toMatchObject([{ stake: 100, state: 'open' }]);
  });
}

test('an odd that has changed unseen is shown before it is played', async ({ page, platform }) => {
  const match = await open(page, platform);
  await homeWins(page).click();
  await expect(tips(page)).toContainText('3.00');
  // The change doesn't reach the client: only the platform knows of it.
  await platform.steer('live/streams/stall');
  await match.setOdd(2);
  await playButton(page).click();
  await expect(tips(page)).toContainText('changed from 3 to 2');
  expect((await booksOf(platform)).tickets).toEqual([]);

  await tips(page).getByRole('button', { name: 'Accept' }).click();
  await playButton(page).click();
  await expect(alertOf(page)).toContainText('Good luck!');
});

test('an odd that is closed between the look and the tap is not taken', async ({ page, platform }) => {
  const match = await open(page, platform);
  await platform.steer('live/streams/stall');
  await match.setStatus('STOPPED');
  await homeWins(page).click();
  await playButton(page).click();
  await expect(alertOf(page)).toContainText('no longer on offer');
  expect((await booksOf(platform)).tickets).toEqual([]);
});
