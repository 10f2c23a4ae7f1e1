/*
 * Rebuilds the client, then lets several players bet at the same time in one browser, each against
 * a platform started for that player. Seeded dice choose the kind and the fault of each bet. What
 * the screen shows is then compared with the platform's tickets, and some paid slips are cashed
 * out. Mismatches are logged as they occur and end up in the summed figures.
 */
import { type Browser, chromium } from '@playwright/test';
import type { GiftDraft } from '../platform/gifts/first-gifts.ts';
import { seededRandom, pick } from '../platform/offer/seeded-random.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { startPlatform } from './local-platform.ts';
import { FAULTS, CONNECTION_FAULTS } from './pay-ins/faults.ts';
import { Player, type BetKind } from './pay-ins/player.ts';
import type { Figures } from './run.ts';

const PLAYERS = 8;
/**
 * Rounded up, so the total can exceed the request: 100 pay-ins give 13 bets per player, 104 in
 * all.
 */
const BETS_PER_PLAYER = Math.ceil(Number(process.env['PAY_INS'] ?? 1000) / PLAYERS);
const BET_KINDS: readonly BetKind[] = ['slip', 'slip', 'slip', 'slip', 'free bet', 'gift', 'bet builder'];
/** One in this many bets is cashed out. */
const CASH_OUT_EVERY = 6;

/**
 * A bet with three tickets adds two duplicates and counts as neither paid nor lost, so the figures
 * need not add up to the number of bets.
 */
interface Outcome {
  paid: number;
  lost: number;
  duplicates: number;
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
  await runOrExit('node', ['tools/build.ts']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  // Taken after the build and the browser launch, so the reported seconds exclude both.
  const start = performance.now();
  const outcomes = await Promise.all(
    Array.from({ length: PLAYERS }, (_, player) => placeBets(browser, player, BETS_PER_PLAYER)),
  );
  await browser.close();
  const sum = (figure: keyof Outcome) => outcomes.reduce((all, outcome) => all + outcome[figure], 0);
  return {
    bets: BETS_PER_PLAYER * PLAYERS,
    'tickets paid, on the screen and on the platform': sum('paid'),
    'tickets lost': sum('lost'),
    'duplicate tickets': sum('duplicates'),
    'bets that could not be placed': sum('unfinished'),
    'cash-outs': sum('cashOuts'),
    'cash-outs with a wrong result on the screen': sum('wrongCashOuts'),
    'wrong balances on the screen': sum('wrongBalances'),
    seconds: Math.round((performance.now() - start) / 1000),
  };
}

async function placeBets(browser: Browser, number: number, count: number): Promise<Outcome> {
  const { platform, address, stopPlatform } = await startPlatform();
  // The player draws from the same dice, even when retrying, so later kinds and faults depend on
  // how earlier bets went.
  const dice = seededRandom('pay-ins', number);
  const ana = platform.accounts.byUsername('ana')!;
  platform.money.change(ana, { balance: 20_000, freebet: 20_000 });
  const player = await Player.logIn(browser, address, platform, dice, 1 + (number % 2));
  const outcome = {
    paid: 0,
    lost: 0,
    duplicates: 0,
    unfinished: 0,
    cashOuts: 0,
    wrongCashOuts: 0,
    wrongBalances: 0,
  };
  for (let bet = 0; bet < count; bet++) {
    // Rises by a cent per bet: bet 0 stakes 20, bet 125 stakes 21.25.
    const stake = (2000 + bet) / 100;
    const kind = pick(BET_KINDS, dice);
    const fault = pick(FAULTS, dice);
    // The player enters no stake for a gift, so the gift's amount has to be the stake that
    // identifies the ticket.
    if (kind === 'gift') platform.gifts.grant(ana, giftOf(stake));
    // Queried anew on each call, because tickets appear while the player is still trying. A bet
    // that is refused once and then accepted counts as one ticket.
    const ticketsOfBet = () =>
      platform.tickets
        .all()
        .filter(({ terms, state }) => terms.stake === stake && state !== 'refused')
        // A bet with a gift must be paid from the gift, not from the player's own money.
        .filter(({ paidFrom }) => kind !== 'gift' || paidFrom === 'gift');
    const isPaidOnScreen = await player.bet(kind, stake, fault, () => ticketsOfBet().length > 0);
    const taken = ticketsOfBet();
    // An unfinished bet is never also counted as paid or lost, even if the platform has its
    // ticket.
    if (!isPaidOnScreen) outcome.unfinished++;
    else if (taken.length === 0) outcome.lost++;
    else if (taken.length === 1) outcome.paid++;
    if (taken.length > 1) outcome.duplicates += taken.length - 1;
    if (taken.length !== 1 || !isPaidOnScreen) {
      const stakes = platform.tickets.all().map(({ terms, state }) => `${terms.stake} ${state}`);
      console.error(`Stake ${stake}, ${kind}: ${taken.length} tickets`, fault, player.log, stakes);
    } else if (kind === 'slip' && bet % CASH_OUT_EVERY === 0) {
      const [ticket] = taken;
      const cashOutFault = pick([{}, ...CONNECTION_FAULTS], dice);
      const isShownCorrectly = await player.cashOut(cashOutFault, () => ticket!.state === 'cashed-out');
      // Null means that no cash-out was offered, which is neither a cash-out nor an error.
      if (isShownCorrectly !== null) outcome.cashOuts++;
      if (isShownCorrectly === false) {
        outcome.wrongCashOuts++;
        console.error(`Cash-out of stake ${stake}: ${ticket!.state}`, cashOutFault, player.log);
      }
    }
  }
  const { balance } = ana;
  // The header is searched for this text: 19876.5 becomes 19.876,50.
  const shown = new Intl.NumberFormat('de', { minimumFractionDigits: 2 }).format(balance);
  if (!(await player.showsBalance(shown))) outcome.wrongBalances++;
  await player.close();
  stopPlatform();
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
