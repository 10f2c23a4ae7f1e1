import { type Browser, chromium } from '@playwright/test';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { countFrames, wait, watchTasks } from './measures.ts';
import { PlainPage } from './plain-page.ts';
import type { Figures } from './run.ts';

const SETTLE_TIME = 6000;
const LONG_TASK = 50;
/** Distance in pixels, and speed in pixels per second. The user swipes quickly over some 200 matches. */
const DISTANCE = 16_000;
const SPEED = 2000;
const VIEWS = {
  'a cheap phone': { slowdown: 6, x: 200, screen: { width: 390, height: 844, mobile: true } },
  'a desktop': { slowdown: 1, x: 800, screen: { width: 1600, height: 900, mobile: false } },
};
const ROW = 'qz-es-match-top';

/** Measures one long swipe over the matches of a day, compared with the same swipe over plain rows. */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  const { address, stopPlatform } = await startPlatform();
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const figures: Record<string, number | string> = {};
  for (const [view, { slowdown, x, screen }] of Object.entries(VIEWS)) {
    const page = await PlainPage.open(browser, slowdown);
    await page.send('Emulation.setDeviceMetricsOverride', { ...screen, deviceScaleFactor: 1 });
    await page.send('Emulation.setTimezoneOverride', { timezoneId: zoneOfMorning() });
    await page.goto(`${address}/en/sport-betting/timeline`);
    await page.waitFor((row) => !!document.querySelector(row), ROW);
    await wait(SETTLE_TIME);
    const list = await swipe(browser, page, x);
    await page.evaluate(drawPlainRows, ROW);
    const plain = await swipe(browser, page, x);
    await page.close();
    figures[`${view}, frames a second`] = list.frames.toFixed(1);
    figures[`${view}, main thread as a ratio to plain rows`] = (list.work / plain.work).toFixed(2);
    figures[`${view}, longest task, ms`] = Math.round(list.longest);
    figures[`${view}, long tasks`] = list.long;
    figures[`${view}, distance scrolled compared with plain rows, %`] = Math.round(
      (100 * list.distance) / plain.distance,
    );
  }
  await browser.close();
  stopPlatform();
  return figures;
}

/**
 * Later in the day, returns a time zone where the next day is just beginning, so that the page lists all matches
 * of a day.
 */
function zoneOfMorning(): string {
  const now = new Date();
  const left = 24 - now.getHours();
  const utcOffset = Math.round(-now.getTimezoneOffset() / 60) + (left < 12 ? left : 0);
  return `Etc/GMT${utcOffset > 0 ? '-' : '+'}${Math.abs(utcOffset)}`;
}

async function swipe(browser: Browser, page: PlainPage, x: number) {
  const top = () => page.evaluate((row) => document.querySelector(row)!.getBoundingClientRect().top, ROW);
  const before = await top();
  const gesture = { x, y: 600, yDistance: -DISTANCE, speed: SPEED };
  let frames = 0;
  const tasks = await watchTasks(browser, async () => {
    const counted = countFrames(page, (1000 * DISTANCE) / SPEED);
    await page.send('Input.synthesizeScrollGesture', gesture);
    frames = await counted;
  });
  return {
    frames,
    distance: before - (await top()),
    work: tasks.reduce((sum, task) => sum + task, 0),
    longest: Math.max(...tasks),
    long: tasks.filter((task) => task > LONG_TASK).length,
  };
}

/** Runs in the page. Replaces the client's list with plain rows. */
function drawPlainRows(name: string): void {
  const rows = Array.from({ length: 400 }, (_, i) => {
    const row = document.createElement(name);
    row.style.cssText = 'display: block; height: 80px; border-bottom: 1px solid';
    row.textContent = `Match ${i}`;
    return row;
  });
  document.body.style.cssText = 'position: static; height: auto; overflow: visible';
  document.documentElement.style.cssText = 'height: auto; overflow: visible';
  document.body.replaceChildren(...rows);
}
