import type { AddressInfo } from 'node:net';
import { type Browser, chromium } from '@playwright/test';
import { diceOf, pick } from '../platform/offer/dice.ts';
import { createPlatform } from '../platform/create-platform.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { must } from '../tools/run.ts';
import { FAULTS } from './pay-ins/faults.ts';
import { Player } from './pay-ins/player.ts';
import type { Figures } from './run.ts';

const PLAYERS = 8;
const EACH = Math.ceil(Number(process.env['PAY_INS'] ?? 1000) / PLAYERS);

interface Outcome {
  readonly paid: number;
  readonly lost: number;
  readonly doubled: number;
  readonly unfinished: number;
  readonly wrongBalances: number;
}

/**
 * Pay-ins on the screen of a phone while the platform, the line and the phone fail at random. The stake of
 * each is its own, so that the platform's books tell what became of it.
 */
export async function run(): Promise<Figures> {
  await must('node', ['tools/build.ts']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const start = performance.now();
  const outcomes = await Promise.all(
    Array.from({ length: PLAYERS }, (_, player) => playAll(browser, player, EACH)),
  );
  await browser.close();
  const sum = (figure: keyof Outcome) => outcomes.reduce((all, outcome) => all + outcome[figure], 0);
  return {
    'pay-ins': EACH * PLAYERS,
    'tickets that the screen and the books call paid': sum('paid'),
    'tickets lost': sum('lost'),
    'tickets doubled': sum('doubled'),
    'slips that could not be played': sum('unfinished'),
    'balances on the screen that differ from the books': sum('wrongBalances'),
    seconds: Math.round((performance.now() - start) / 1000),
  };
}

async function playAll(browser: Browser, number: number, count: number): Promise<Outcome> {
  const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/client/browser' });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  const dice = diceOf('pay-ins', number);
  const player = await Player.enter(browser, address, platform);
  const outcome = { paid: 0, lost: 0, doubled: 0, unfinished: 0, wrongBalances: 0 };
  for (let bet = 0; bet < count; bet++) {
    const stake = (2000 + bet) / 100;
    const fault = pick(FAULTS, dice);
    const ticketsOfBet = () =>
      platform.tickets.all().filter(({ terms, state }) => terms.stake === stake && state !== 'refused');
    const row = 4 + Math.floor(8 * dice());
    const isPaidOnScreen = await player.bet(stake, row, fault, () => ticketsOfBet().length > 0);
    const taken = ticketsOfBet();
    if (!isPaidOnScreen) outcome.unfinished++;
    else if (taken.length === 0) outcome.lost++;
    else if (taken.length === 1) outcome.paid++;
    if (taken.length > 1) outcome.doubled += taken.length - 1;
    if (taken.length !== 1 || !isPaidOnScreen) {
      console.error(`Stake ${stake}: ${taken.length} tickets`, fault, player.story);
    }
  }
  const { balance } = platform.accounts.byUsername('ana')!;
  const shown = new Intl.NumberFormat('de', { minimumFractionDigits: 2 }).format(balance);
  if (!(await player.sees(shown))) outcome.wrongBalances++;
  await player.close();
  server.closeAllConnections();
  server.close();
  return outcome;
}
