import { chromium } from '@playwright/test';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { countFrames, countRedraws, mainThreadShare, wait, watchTasks } from './measures.ts';
import { PlainPage } from './plain-page.ts';
import type { Figures } from './run.ts';

const MATCHES = 300;
const LIVE_SERVER = '/live-server/live';
/** Time for the page to settle before measuring. A phone that is six times slower needs this long. */
const SETTLE_TIME = 8000;
const LONG_TASK = 50;
const SPEEDS = { 'full speed': 1, 'a cheap phone': 6 };

/**
 * Measures the live list while 1,000 odds change per second, compared with a page that only parses the same
 * events.
 */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  const { address, stopPlatform } = await startPlatform({ liveMatches: MATCHES });
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const figures: Record<string, number | string> = {};
  for (const [speed, slowdown] of Object.entries(SPEEDS)) {
    const bare = await PlainPage.open(browser, slowdown);
    const list = await PlainPage.open(browser, slowdown);
    await Promise.all([openBarePage(bare, address), openLiveList(list, address)]);
    await wait(SETTLE_TIME);
    // Measure both at the same time, so that a busy machine slows down both.
    const [bareShare, listShare] = await Promise.all([mainThreadShare(bare), mainThreadShare(list)]);
    await bare.close();
    const [tasks, frames] = await Promise.all([watchTasks(browser), countFrames(list)]);
    figures[`${speed}, main thread in use, %`] = (100 * listShare).toFixed(1);
    figures[`${speed}, the same as a ratio to a page that only parses`] = (listShare / bareShare).toFixed(2);
    figures[`${speed}, frames a second`] = frames.toFixed(1);
    figures[`${speed}, longest task, ms`] = Math.round(Math.max(...tasks));
    figures[`${speed}, long tasks in a minute`] = tasks.filter((task) => task > LONG_TASK).length;
    if (slowdown === 1)
      figures['buttons redrawn for each changed odd'] = (await countRedraws(list)).toFixed(2);
    await list.close();
  }
  await browser.close();
  stopPlatform();
  return figures;
}

/** The sport filters appear when the whole offer has been received. */
async function openLiveList(page: PlainPage, address: string): Promise<void> {
  await page.goto(`${address}/en/live-betting`);
  await page.waitFor((chip) => !!document.querySelector(chip), 'qz-live-sports .sport-S');
}

async function openBarePage(page: PlainPage, address: string): Promise<void> {
  await page.goto(`${address}/icon.svg`);
  await page.waitFor((path) => location.pathname === path, '/icon.svg');
  await page.evaluate(async (server) => {
    const init = new EventSource(`${server}/events/en`);
    const initId = await new Promise<string>((resolve) => {
      init.onmessage = ({ data }: MessageEvent<string>) => {
        if (data.startsWith('END')) resolve(data.split(' ')[1]!);
        else JSON.parse(data);
      };
    });
    init.close();
    const changes = new EventSource(`${server}/subscribe/en?lastInitId=${initId}`);
    for (const name of ['PART', 'LIVE']) {
      changes.addEventListener(name, ({ data }: MessageEvent<string>) => JSON.parse(data));
    }
    // Keep a reference, otherwise the event source is garbage-collected.
    Object.assign(window, { changes });
  }, LIVE_SERVER);
}
