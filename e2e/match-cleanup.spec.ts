import type { Page } from '@playwright/test';
import { odds, openMatch, prepareRunningMatch } from './live-match-helpers.ts';
import { expect, test } from './platform-fixture.ts';

const VISITS = 10;

/** Returns a function that counts the nodes and the event listeners of the page after a garbage collection. */
async function createObjectCounter(page: Page): Promise<() => Promise<{ nodes: number; listeners: number }>> {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable');
  return async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    const { metrics } = await devtools.send('Performance.getMetrics');
    const count = (wanted: string) => metrics.find(({ name }) => name === wanted)!.value;
    return { nodes: count('Nodes'), listeners: count('JSEventListeners') };
  };
}

test('leaks no nodes or listeners when the user visits matches', async ({ page, platform }) => {
  const match = await prepareRunningMatch(platform, (number) => ({
    ss: 'BRS',
    mte: true,
    eid: `BA_${number}`,
  }));
  await openMatch(page, platform, match);
  await page.goto('/en/live-betting');
  const countObjects = await createObjectCounter(page);
  const visit = async () => {
    await page.locator('qz-live-match').filter({ hasText: match.home }).locator('.line').click();
    await expect(odds(page).first()).toBeVisible();
    await expect(page.frameLocator('#lmtIframe').locator('.pitch')).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(page.locator('qz-live-match-special')).toHaveCount(0);
  };
  const counts = [await countObjects()];
  for (let i = 0; i < VISITS; i++) {
    await visit();
    counts.push(await countObjects());
  }
  // Other parts of the client may load during one of the visits, but a leak adds something during each of them.
  const usualGrowth = (name: 'nodes' | 'listeners') => {
    const growth = counts.slice(1).map((count, i) => count[name] - counts[i]![name]);
    return growth.sort((a, b) => a - b)[VISITS / 2];
  };
  expect({ nodes: usualGrowth('nodes'), listeners: usualGrowth('listeners') }).toEqual({
    nodes: 0,
    listeners: 0,
  });
});

test('does not start a video player that loads after the user has left the match', async ({
  page,
  platform,
}) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  let release!: () => void;
  const left = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/stats-perform/player.js', async (route) => {
    await left;
    await route.continue();
  });
  const match = await prepareRunningMatch(platform, (number) => ({ ss: 'SP', spi: `sp${number}` }));
  await openMatch(page, platform, match);
  await expect.poll(() => requests).toContain('/external/stats-perform/player.js');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.locator('qz-live-match-special')).toHaveCount(0);
  const player = page.waitForEvent('requestfinished', (request) => request.url().endsWith('player.js'));
  release();
  await player;
  await page.waitForTimeout(1000);
  expect(requests).not.toContain('/external/stats-perform/picture.json');
});
