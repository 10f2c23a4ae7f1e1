import type { AddressInfo } from 'node:net';
import { type Browser, chromium } from '@playwright/test';
import type { GiftDraft } from '../platform/gifts/first-gifts.ts';
import { diceOf, pick } from '../platform/offer/dice.ts';
import { createPlatform } from '../platform/create-platform.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { must } from '../tools/run.ts';
import { FAULTS, LINES } from './pay-ins/faults.ts';
import { Player, type Way } from './pay-ins/player.ts';
import type { Figures } from './run.ts';

const PLAYERS = 8;
const EACH = Math.ceil(Number(process.env['PAY_INS'] ?? 1000) / PLAYERS);
const WAYS: readonly Way[] = ['slip', 'slip', 'slip', 'slip', 'free bet', 'gift', 'bet builder'];
/** One in this many bets is cashed out. */
const CASH_OUT_EVERY = 6;

interface Outcome {
  paid: number;
  lost: number;
  doubled: number;
  unfinished: number;
  cashOuts: number;
  wrongCashOuts: number;
  wrongBalances: number;
}

/**
 * Places bets and cashes them out on the screen of a phone, while the platform, the connection and the phone
 * fail at random. Half of the players have a second tab open. Every bet has a different stake, by which its
 * ticket is found in the platform's records.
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
    'bets that could not be played': sum('unfinished'),
    'cash-outs': sum('cashOuts'),
    'cash-outs of which the screen told something else than the books': sum('wrongCashOuts'),
    'balances on the screen that differ from the books': sum('wrongBalances'),
    seconds: Math.round((performance.now() - start) / 1000),
  };
}

async function playAll(browser: Browser, number: number, count: number): Promise<Outcome> {
  const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/client/browser' });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  const dice = diceOf('pay-ins', number);
  const ana = platform.accounts.byUsername('ana')!;
  platform.money.change(ana, { balance: 20_000, freebet: 20_000 });
  const player = await Player.enter(browser, address, platform, dice, 1 + (number % 2));
  const outcome = {
    paid: 0,
    lost: 0,
    doubled: 0,
    unfinished: 0,
    cashOuts: 0,
    wrongCashOuts: 0,
    wrongBalances: 0,
  };
  for (let bet = 0; bet < count; bet++) {
    const stake = (2000 + bet) / 100;
    const way = pick(WAYS, dice);
    const fault = pick(FAULTS, dice);
    if (way === 'gift') platform.gifts.grant(ana, giftOf(stake));
    const ticketsOfBet = () =>
      platform.tickets
        .all()
        .filter(({ terms, state }) => terms.stake === stake && state !== 'refused')
        // A bet with a gift must be paid from the gift, not from the player's own money.
        .filter(({ paidFrom }) => way !== 'gift' || paidFrom === 'gift');
    const isPaidOnScreen = await player.bet(way, stake, fault, () => ticketsOfBet().length > 0);
    const taken = ticketsOfBet();
    if (!isPaidOnScreen) outcome.unfinished++;
    else if (taken.length === 0) outcome.lost++;
    else if (taken.length === 1) outcome.paid++;
    if (taken.length > 1) outcome.doubled += taken.length - 1;
    if (taken.length !== 1 || !isPaidOnScreen) {
      const stakes = platform.tickets.all().map(({ terms, state }) => `${terms.stake} ${state}`);
      console.error(`Stake ${stake}, ${way}: ${taken.length} tickets`, fault, player.story, stakes);
    } else if (way === 'slip' && bet % CASH_OUT_EVERY === 0) {
      const [ticket] = taken;
      const line = pick([{}, ...LINES], dice);
      const isTold = await player.cashOut(line, () => ticket!.state === 'cashed-out');
      if (isTold !== null) outcome.cashOuts++;
      if (isTold === false) {
        outcome.wrongCashOuts++;
        console.error(`Cash-out of stake ${stake}: ${ticket!.state}`, line, player.story);
      }
    }
  }
  const { balance } = ana;
  const shown = new Intl.NumberFormat('de', { minimumFractionDigits: 2 }).format(balance);
  if (!(await player.sees(shown))) outcome.wrongBalances++;
  await player.close();
  server.closeAllConnections();
  server.close();
  return outcome;
}

/** Returns an activated gift for a ticket with this stake. */
const giftOf = (amount: number): GiftDraft => ({
  name: `Gift of ${amount}`,
  description: '',
  status: 'ACTIVATED',
  giftType: 'BT',
  amount,
  bonuses: [],
});
