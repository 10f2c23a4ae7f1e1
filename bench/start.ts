import type { IncomingMessage, Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Browser, chromium } from '@playwright/test';
import { findBrowser } from '../tools/find-browser.ts';
import { freePort, runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { PlainPage } from './plain-page.ts';
import type { Figures } from './run.ts';
import { SlowConnection } from './slow-connection.ts';

/** The emulated phone is four times slower than this machine. */
const CPU_SLOWDOWN = 4;
const ROUNDS = 5;
/** How often the page is checked for the odds, in ms. */
const POLL_INTERVAL = 25;
/** The requests that the first odds need, in the order in which a page would send them without prefetching. */
const CHAIN = [/\/$/, /\/main-\w+\.js$/, /\/iParameters\.json/, /\/translation\//, /\/ttg_lang/];

interface FirstScreen {
  readonly milliseconds: number;
  readonly kilobytes: number;
  readonly requests: number;
  readonly addresses: readonly string[];
}

/**
 * Measures the time to the first odds, compared with an empty app of the same framework and with the requests
 * alone.
 */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  await runOrExit('ng', ['build', 'empty-shell']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  // The same platforms are used for all rounds, so only the first visit includes their one-time work.
  const client = await startPlatform();
  const emptyShell = await startPlatform({ client: 'dist/empty-shell/browser' });
  const rounds = [];
  for (let round = 0; round < ROUNDS; round++) {
    rounds.push({
      app: await measure(browser, client.server, '.odd-btn b'),
      shell: await measure(browser, emptyShell.server, 'qz-root ion-content'),
    });
  }
  const chain = await measureChain(browser, client.server, rounds[0]!.app.addresses);
  await browser.close();
  client.stopPlatform();
  emptyShell.stopPlatform();

  const app = median(rounds.map((round) => round.app));
  const shell = median(rounds.map((round) => round.shell));
  return {
    'first odds, ms': Math.round(app.milliseconds),
    'first odds, kB': Math.round(app.kilobytes),
    'first odds, requests': app.requests,
    'empty shell, ms': Math.round(shell.milliseconds),
    'empty shell, kB': Math.round(shell.kilobytes),
    'empty shell, requests': shell.requests,
    'required requests one after the other, ms': Math.round(chain),
    'time as a ratio to these requests': (app.milliseconds / chain).toFixed(2),
    'time as a ratio to the empty shell': (app.milliseconds / shell.milliseconds).toFixed(2),
  };
}

async function measure(browser: Browser, server: Server, selector: string): Promise<FirstScreen> {
  return withPage(browser, server, CPU_SLOWDOWN, async ({ page, address, connection, addresses }) => {
    const start = performance.now();
    await page.goto(address);
    await page.waitFor(isOnScreen, selector, POLL_INTERVAL);
    const milliseconds = performance.now() - start;
    return { milliseconds, kilobytes: connection.bytes / 1000, requests: addresses.length, addresses };
  });
}

/** Measures the requests alone on the same network: one after the other, and without processing the responses. */
async function measureChain(browser: Browser, server: Server, addresses: readonly string[]): Promise<number> {
  const paths = CHAIN.map((link) => {
    const found = addresses.find((address) => link.test(address.split('?')[0]!));
    if (!found) throw new Error(`The client did not request ${link}`);
    return found;
  });
  return withPage(browser, server, 1, async ({ page, address }) => {
    await page.goto(`${address}icon.svg`);
    await page.waitFor((path) => location.pathname === path, '/icon.svg');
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

interface Visit {
  readonly page: PlainPage;
  readonly address: string;
  readonly connection: SlowConnection;
  /** The paths that the page has requested. */
  readonly addresses: readonly string[];
}

async function withPage<T>(
  browser: Browser,
  server: Server,
  slowdown: number,
  use: (visit: Visit) => Promise<T>,
): Promise<T> {
  const addresses: string[] = [];
  const note = ({ url }: IncomingMessage) => addresses.push(url!);
  server.on('request', note);
  const connection = new SlowConnection((server.address() as AddressInfo).port);
  const port = await freePort();
  await connection.listen(port);
  const page = await PlainPage.open(browser, slowdown);
  const result = await use({ page, address: `http://localhost:${port}/`, connection, addresses });
  await page.close();
  connection.close();
  server.off('request', note);
  return result;
}

function median(rounds: readonly FirstScreen[]): FirstScreen {
  return rounds.toSorted((a, b) => a.milliseconds - b.milliseconds)[Math.floor(rounds.length / 2)]!;
}
