import { chromium } from '@playwright/test';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { countFrames, wait, watchTasks } from './measures.ts';
import { PlainPage } from './plain-page.ts';
import type { Figures } from './run.ts';

const MATCHES = 2000;
const SLOWDOWN = 6;
const CHANGES = 10;
/** Time after which a change is completely rendered, in ms. */
const RENDER_TIME = 2000;
const SCROLL = { x: 200, y: 500, yDistance: -20_000, speed: 1200 };

/**
 * Measures the results of a day on a phone that is six times slower than this machine, while the user chooses
 * other sports, types a name and scrolls.
 */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  const { platform, address, stopPlatform } = await startPlatform();
  platform.results.minResultsPerDay = MATCHES;
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const page = await PlainPage.open(browser, SLOWDOWN);
  const tap = (button: string, index: number) => page.evaluate(tapButton, { button, index });
  const longestTask = async (change: (turn: number) => Promise<unknown>) => {
    const tasks = await watchTasks(browser, async () => {
      for (let turn = 1; turn <= CHANGES; turn++) {
        await change(turn);
        await wait(RENDER_TIME);
      }
    });
    return Math.round(Math.max(...tasks));
  };

  await page.goto(`${address}/en/results`);
  await page.waitFor((sport) => !!document.querySelector(sport), 'qz-sport-filter .sport-S');
  await tap('qz-results-date-filter button', 2);
  await wait(4 * RENDER_TIME);
  const sports = await longestTask((turn) => tap('qz-sport-filter button', turn % 2));
  await tap('qz-header-search button', 0);
  await wait(RENDER_TIME);
  const letters = await longestTask((turn) => page.evaluate(type, 'river'.slice(0, Math.abs(5 - turn))));
  const [frames] = await Promise.all([countFrames(page), page.send('Input.synthesizeScrollGesture', SCROLL)]);
  await browser.close();
  stopPlatform();
  return {
    'longest task when another sport is chosen, ms': sports,
    'longest task when a letter is typed or deleted, ms': letters,
    'frames a second while the list is scrolled': frames.toFixed(1),
  };
}

/** Runs in the page. */
function tapButton({ button, index }: { readonly button: string; readonly index: number }): void {
  document.querySelectorAll<HTMLElement>(button)[index]!.click();
}

/** Runs in the page. */
function type(text: string): void {
  const field = document.querySelector<HTMLInputElement>('qz-header-search input')!;
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
}
