import { type Browser, type Page, chromium } from '@playwright/test';
import { createPlatform } from '../platform/platform.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { freePort, must } from '../tools/run.ts';
import type { Figures } from './run.ts';

/** A phone on a slow mobile network: 1.6 Mbit/s down, 150 ms there and back, a quarter of this machine's speed. */
const SLOW_PHONE = { latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000, offline: false };
const CPU_SLOWDOWN = 4;
const ROUNDS = 5;

interface FirstScreen {
  readonly milliseconds: number;
  readonly kilobytes: number;
  readonly requests: number;
}

/** The way to the first screen, beside an empty shell of the same framework in the same run. */
export async function run(): Promise<Figures> {
  await must('node', ['tools/build.ts']);
  await must('ng', ['build', 'empty-shell']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const rounds = [];
  for (let round = 0; round < ROUNDS; round++) {
    rounds.push({
      app: await measure(browser, 'dist/client/browser', 'qz-root ion-router-outlet .ion-page ion-content'),
      shell: await measure(browser, 'dist/empty-shell/browser', 'qz-root ion-content'),
    });
  }
  await browser.close();

  const app = median(rounds.map((round) => round.app));
  const shell = median(rounds.map((round) => round.shell));
  return {
    'first screen, ms': Math.round(app.milliseconds),
    'first screen, kB': Math.round(app.kilobytes),
    'first screen, requests': app.requests,
    'empty shell, ms': Math.round(shell.milliseconds),
    'empty shell, kB': Math.round(shell.kilobytes),
    'empty shell, requests': shell.requests,
    'time as a ratio to the empty shell': (app.milliseconds / shell.milliseconds).toFixed(2),
  };
}

async function measure(browser: Browser, client: string, firstScreen: string): Promise<FirstScreen> {
  const port = await freePort();
  const { server } = createPlatform({ edition: 'korrs', client });
  await new Promise<void>((resolve) => server.listen(port, resolve));
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    serviceWorkers: 'block',
  });
  const page = await context.newPage();
  const traffic = await slowDown(page);
  const start = performance.now();
  await page.goto(`http://localhost:${port}/`, { waitUntil: 'commit' });
  await page.waitForSelector(firstScreen, { state: 'visible', timeout: 60_000 });
  const result = { milliseconds: performance.now() - start, ...traffic };
  await context.close();
  server.closeAllConnections();
  server.close();
  return result;
}

async function slowDown(page: Page): Promise<{ kilobytes: number; requests: number }> {
  const traffic = { kilobytes: 0, requests: 0 };
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', SLOW_PHONE);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  devtools.on('Network.loadingFinished', ({ encodedDataLength }) => {
    traffic.kilobytes += encodedDataLength / 1000;
    traffic.requests++;
  });
  return traffic;
}

function median(rounds: readonly FirstScreen[]): FirstScreen {
  return rounds.toSorted((a, b) => a.milliseconds - b.milliseconds)[Math.floor(rounds.length / 2)]!;
}
