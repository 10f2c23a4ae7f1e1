import { type Browser, chromium } from '@playwright/test';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { wait, watchTasks } from './measures.ts';
import { PlainPage } from './plain-page.ts';
import type { Figures } from './run.ts';

const SLOWDOWN = 6;
const SETTLE_TIME = 6000;
const GAMES = 300;
const SCROLL = { x: 200, y: 600, speed: 1500 };
const SCROLL_DISTANCE = 6000;
/** How often the page is scrolled down and up. */
const TURNS = 10;

/**
 * Scrolls through the casino's three thousand games on a phone that is six times slower than this machine,
 * compared with a plain grid of pictures.
 */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  const { address, stopPlatform } = await startPlatform();
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const lobby = await measureScrolling(browser, address, openRoom);
  const plain = await measureScrolling(browser, address, openPlainGrid);
  await browser.close();
  stopPlatform();
  return {
    'longest task while the lobby is scrolled, ms': lobby.longest,
    'longest task of the plain grid, ms': plain.longest,
    'pictures fetched before anything is scrolled': lobby.pictures,
    [`memory after ${TURNS} scrolls down and up, as a ratio to that after the first`]:
      lobby.growth.toFixed(2),
  };
}

async function measureScrolling(browser: Browser, address: string, open: typeof openRoom) {
  const page = await PlainPage.open(browser, SLOWDOWN);
  await open(page, address);
  await wait(SETTLE_TIME);
  const pictures = await page.evaluate(
    () => performance.getEntriesByType('resource').filter(({ name }) => /icimage_1\d{6}/.test(name)).length,
  );
  const scrollDownAndUp = async () => {
    for (const yDistance of [-SCROLL_DISTANCE, SCROLL_DISTANCE]) {
      await page.send('Input.synthesizeScrollGesture', { ...SCROLL, yDistance });
    }
  };
  const longest = Math.round(Math.max(...(await watchTasks(browser, scrollDownAndUp))));
  const memory = async () => {
    await page.send('HeapProfiler.collectGarbage');
    return (await page.send<{ usedSize: number }>('Runtime.getHeapUsage')).usedSize;
  };
  const first = await memory();
  for (let done = 1; done < TURNS; done++) await scrollDownAndUp();
  const growth = (await memory()) / first;
  await page.close();
  return { longest, pictures, growth };
}

/** Opens the list of all games. */
async function openRoom(page: PlainPage, address: string): Promise<void> {
  await page.goto(`${address}/en/virtual-games/casino`);
  await page.waitFor((chips) => document.querySelectorAll(chips).length > 5, '.chips button');
  await page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('.chips button')]
      .find((chip) => chip.textContent.trim() === 'All games')!
      .click(),
  );
  await page.waitFor((tiles) => document.querySelectorAll(tiles).length > 20, 'qz-game-grid qz-lobby-game');
}

async function openPlainGrid(page: PlainPage, address: string): Promise<void> {
  await page.goto(`${address}/info/cookies.html`);
  await page.waitFor((body) => !!document.querySelector(body), 'body');
  await page.evaluate((count) => {
    const pictures = Array.from(
      { length: count },
      (_, i) => `<img loading="lazy" src="/vudo/img/korvan/icimage_${1002001 + i}.webp">`,
    );
    document.body.innerHTML = `<style>img { width: 32%; aspect-ratio: 3 / 4 }</style>${pictures.join('')}`;
  }, GAMES);
}
