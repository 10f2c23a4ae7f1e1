import { type Browser, type Page, chromium } from '@playwright/test';
import { createPlatform } from '../platform/platform.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { freePort, must } from '../tools/run.ts';
import type { Figures } from './run.ts';

/** A phone on a slow mobile network: 1.6 Mbit/s down, 150 ms there and back, a quarter of this machine's speed. */
const SLOW_PHONE = { latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000, offline: false };
const CPU_SLOWDOWN = 4;
const ROUNDS = 5;
/** Each of these can only be asked for once the one before it is there: no client starts faster. */
const CHAIN = [/\/$/, /\/main-\w+\.js$/, /\/iParameters\.json/, /\/translation\//, /\/ttg_lang/];

interface FirstScreen {
  readonly milliseconds: number;
  readonly kilobytes: number;
  readonly requests: number;
  readonly addresses: readonly string[];
}

/** The way to the first odds, beside an empty shell of the same framework and the bare requests in the same run. */
export async function run(): Promise<Figures> {
  await must('node', ['tools/build.ts']);
  await must('ng', ['build', 'empty-shell']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const rounds = [];
  for (let round = 0; round < ROUNDS; round++) {
    rounds.push({
      app: await measure(browser, 'dist/client/browser', '.odd-btn b'),
      shell: await measure(browser, 'dist/empty-shell/browser', 'qz-root ion-content'),
    });
  }
  const chain = await measureChain(browser, rounds[0]!.app.addresses);
  await browser.close();

  const app = median(rounds.map((round) => round.app));
  const shell = median(rounds.map((round) => round.shell));
  return {
    'first odds, ms': Math.round(app.milliseconds),
    'first odds, kB': Math.round(app.kilobytes),
    'first odds, requests': app.requests,
    'empty shell, ms': Math.round(shell.milliseconds),
    'empty shell, kB': Math.round(shell.kilobytes),
    'empty shell, requests': shell.requests,
    'forced chain of requests, ms': Math.round(chain),
    'time as a ratio to the forced chain': (app.milliseconds / chain).toFixed(2),
    'time as a ratio to the empty shell': (app.milliseconds / shell.milliseconds).toFixed(2),
  };
}

async function measure(browser: Browser, client: string, goal: string): Promise<FirstScreen> {
  return withPage(browser, client, async (page, address) => {
    const traffic = await slowDown(page, CPU_SLOWDOWN);
    const start = performance.now();
    await page.goto(address, { waitUntil: 'commit' });
    await page.waitForFunction(isOnScreen, goal, { timeout: 60_000 });
    return { milliseconds: performance.now() - start, ...traffic };
  });
}

/** The same network without a client: one request after the other, and nothing done with the answers. */
async function measureChain(browser: Browser, addresses: readonly string[]): Promise<number> {
  const paths = CHAIN.map((link) => {
    const found = addresses.map((address) => new URL(address)).find(({ pathname }) => link.test(pathname));
    if (!found) throw new Error(`The start does not ask for ${link}`);
    return found.pathname + found.search;
  });
  return withPage(browser, 'dist/client/browser', async (page, address) => {
    await page.goto(`${address}icon.svg`);
    await slowDown(page, 1);
    return page.evaluate(async (chain) => {
      const start = performance.now();
      for (const path of chain) await (await fetch(path, { cache: 'no-store' })).arrayBuffer();
      return performance.now() - start;
    }, paths);
  });
}

function isOnScreen(selector: string): boolean {
  return [...document.querySelectorAll(selector)].some((element) => {
    const { top, bottom, height } = element.getBoundingClientRect();
    return height > 0 && top >= 0 && bottom <= innerHeight;
  });
}

async function withPage<T>(
  browser: Browser,
  client: string,
  use: (page: Page, address: string) => Promise<T>,
): Promise<T> {
  const port = await freePort();
  const { server } = createPlatform({ edition: 'korrs', client });
  await new Promise<void>((resolve) => server.listen(port, resolve));
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    serviceWorkers: 'block',
  });
  const result = await use(await context.newPage(), `http://localhost:${port}/`);
  await context.close();
  server.closeAllConnections();
  server.close();
  return result;
}

async function slowDown(page: Page, slowdown: number): Promise<Omit<FirstScreen, 'milliseconds'>> {
  const traffic = { kilobytes: 0, requests: 0, addresses: [] as string[] };
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', SLOW_PHONE);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  devtools.on('Network.requestWillBeSent', ({ request }) => traffic.addresses.push(request.url));
  devtools.on('Network.loadingFinished', ({ encodedDataLength }) => {
    traffic.kilobytes += encodedDataLength / 1000;
    traffic.requests++;
  });
  return traffic;
}

function median(rounds: readonly FirstScreen[]): FirstScreen {
  return rounds.toSorted((a, b) => a.milliseconds - b.milliseconds)[Math.floor(rounds.length / 2)]!;
}
