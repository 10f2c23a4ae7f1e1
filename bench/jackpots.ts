import { type Browser, chromium } from '@playwright/test';
import type { SwiperContainer } from 'swiper/element';
import type { Jackpots } from '../platform/casino/jackpots.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { wait, watchTasks } from './measures.ts';
import { PlainPage } from './plain-page.ts';
import type { Figures } from './run.ts';

const SLOWDOWN = 6;
const SETTLE_TIME = 20_000;
/** Id of the jackpot that the pages show. */
const JACKPOT_ID = 14;
const VALUES = 10_000;
const PUSH_INTERVAL = 60_000 / VALUES;

/**
 * Measures a page with a jackpot on a phone that is six times slower than this machine, while ten thousand new
 * values of the jackpot are pushed in a minute.
 */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  const { platform, address, stopPlatform } = await startPlatform();
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const quiet = await measurePage(browser, `${address}/en/virtual-games/casino`);
  const busy = await measurePage(browser, `${address}/en/virtual-games/casino`, platform.jackpots);
  await browser.close();
  stopPlatform();
  return {
    'longest task, ms': busy.longest,
    'longest task without the values, ms': quiet.longest,
    'share of the time that the phone works, %': busy.share,
    'without the values, %': quiet.share,
  };
}

async function measurePage(browser: Browser, address: string, jackpots?: Jackpots) {
  const page = await PlainPage.open(browser, SLOWDOWN);
  await page.goto(address);
  await page.waitFor(
    (digits) => document.querySelectorAll(digits).length > 3,
    'qz-jackpot-counter .animatedigit',
  );
  await wait(SETTLE_TIME);
  // Stop the carousels, so that their movements are not measured as well.
  await page.evaluate(() =>
    document
      .querySelectorAll<SwiperContainer>('swiper-container')
      .forEach(({ swiper }) => Object.assign(swiper, { slideNext: () => {}, slideTo: () => {} })),
  );
  const start = performance.now();
  const tasks = await watchTasks(browser, () => (jackpots ? pushValues(jackpots) : wait(60_000)));
  const time = performance.now() - start;
  const last = `${VALUES.toLocaleString('en')}.00`;
  if (jackpots) await page.waitFor((text) => document.querySelector('.spoken')!.textContent === text, last);
  await page.close();
  return {
    longest: Math.round(Math.max(...tasks)),
    share: Math.round((100 * tasks.reduce((sum, task) => sum + task, 0)) / time),
  };
}

async function pushValues(jackpots: Jackpots): Promise<void> {
  const start = performance.now();
  for (let amount = 1; amount <= VALUES; amount++) {
    while (performance.now() - start < amount * PUSH_INTERVAL) await wait(1);
    jackpots.set(JACKPOT_ID, { amount });
  }
}
