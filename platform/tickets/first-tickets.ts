import type { Account } from '../accounts/accounts.ts';
import type { LiveOffer } from '../live/live-offer.ts';
import { seededRandom, pick } from '../offer/seeded-random.ts';
import { DAY, type Fixture } from '../offer/fixture.ts';
import { SPORT_MARKETS } from '../offer/markets/sport-markets.ts';
import { oddsOf } from '../offer/odds/market-odds.ts';
import { probabilitiesOf } from '../offer/odds/match-probabilities.ts';
import type { Offer } from '../offer/offer.ts';
import { END, NOT_STARTED } from '../offer/play/board.ts';
import type { Platform } from '../platform.ts';
import { resultOf } from './results.ts';
import {
  RESULTS,
  type Terms,
  type Ticket,
  type TicketMatch,
  type TicketTip,
  type TipResult,
  matchesOf,
} from './ticket.ts';
import { valueOf } from './tickets.ts';
import { winsOf } from './wins.ts';

const HOUR = 3_600_000;
const SPORTS = ['S', 'B', 'T'];
/** Ana's history: about a hundred pages from the last month, and one day of each month of the year before. */
const HISTORY = { days: 30, months: 12, ticketsPerDay: 70, matchesPerDay: 12 };

/** Bets on the matches of today, for tickets in different states. */
interface Bets {
  /** On matches that are over. */
  readonly won: readonly TicketMatch[];
  /** On matches that are over. Only the second one is lost. */
  readonly lost: readonly TicketMatch[];
  /** On a match that is over, a running one and a future one. */
  readonly running: readonly TicketMatch[];
  readonly future: readonly TicketMatch[];
}

/** Creates the tickets that exist when the platform starts. They don't change any balance. */
export function enterFirstTickets(platform: Platform): void {
  const [ana, boris] = ['ana', 'boris'].map((name) => platform.accounts.byUsername(name)!);
  const tickets = new NumberedTickets(platform);
  addHistory(tickets, ana!, platform);

  const bets = betsOfToday(platform);
  tickets.add(boris!, termsOf(50, bets.lost), 'lost');
  tickets.add(boris!, termsOf(50, bets.future.slice(0, 2)), 'open');
  addShopTickets(tickets, bets);
  addSettledTickets(tickets, ana!, bets);
  addOpenTickets(tickets, ana!, bets, platform.live.now());
}

/** Adds tickets that anyone can look up with their code and PIN. */
function addShopTickets(tickets: NumberedTickets, { won, future }: Bets): void {
  tickets.add(null, termsOf(200, future.slice(0, 3)), 'open', { code: 'SHOP0001', paidFrom: 'shop' });
  tickets.add(null, termsOf(200, won.slice(0, 3)), 'won', {
    code: 'SHOP0002',
    paidFrom: 'shop',
    presentedAs: 3,
  });
}

/** Adds a ticket for every state in which a settled ticket can be presented. */
function addSettledTickets(tickets: NumberedTickets, owner: Account, { won, lost, future }: Bets): void {
  const cancelled = lost.map(({ match, tips }) => ({
    match,
    tips: tips.map((tip) => ({ ...tip, result: RESULTS.CANCELLED })),
  }));
  tickets.add(owner, termsOf(100, won.slice(0, 2)), 'lost', { presentedAs: 6 });
  tickets.add(owner, termsOf(100, cancelled), 'lost', { presentedAs: 5 });
  tickets.add(owner, termsOf(100, won.slice(3)), 'won', { presentedAs: 3 });
  tickets.add(owner, termsOf(100, won.slice(0, 1)), 'won', { presentedAs: 2 });
  tickets.add(owner, termsOf(100, lost), 'lost');
  tickets.add(owner, termsOf(150, won), 'won');
  tickets.add(owner, termsOf(100, future.slice(2)), 'cashed-out', { win: 85, tax: 0 });
}

/**
 * Adds a ticket that the operator has changed, one from a bet builder, one paid with a free bet, a system, and one
 * with a running match.
 */
function addOpenTickets(
  tickets: NumberedTickets,
  owner: Account,
  { running, future }: Bets,
  now: number,
): void {
  tickets.add(owner, termsOf(300, future.slice(0, 2)), 'open', { played: termsOf(500, future.slice(0, 3)) });
  tickets.add(owner, termsOf(100, future.slice(0, 2)), 'open', { isBetBuilder: true });
  tickets.add(owner, termsOf(200, future.slice(1, 3)), 'open', { paidFrom: 'freebet' });
  tickets.add(owner, termsOf(240, future.slice(0, 4), [2, 3]), 'open');
  tickets.add(owner, termsOf(100, running), 'open', { playedAt: now - 2 * HOUR });
}

/** Adds a large number of settled tickets, to page through. */
function addHistory(tickets: NumberedTickets, owner: Account, { offer, live }: Platform): void {
  const dice = seededRandom('first-tickets');
  const lastDays = Array.from({ length: HISTORY.days }, (_, i) => i + 1);
  const olderDays = Array.from({ length: HISTORY.months }, (_, i) => HISTORY.days * (i + 2));
  for (const daysAgo of [...lastDays, ...olderDays].toReversed()) {
    const end = live.now() - daysAgo * DAY;
    const bets = matchesBetween(offer, end - DAY / 2, end - 3 * HOUR)
      .slice(0, HISTORY.matchesPerDay)
      .map((match) => betOn(live, match, dice() < 0.75 ? RESULTS.WON : RESULTS.LOST));
    for (let i = 0; i < HISTORY.ticketsPerDay && bets.length; i++) {
      const chosen = new Set([pick(bets, dice), pick(bets, dice), pick(bets, dice)]);
      const isWon = [...chosen].every(({ tips }) => tips[0]!.result === RESULTS.WON);
      const stake = 20 * Math.ceil(10 * dice());
      const playedAt = end - DAY / 2 + (i * HOUR) / HISTORY.ticketsPerDay;
      tickets.add(owner, termsOf(stake, [...chosen]), isWon ? 'won' : 'lost', { playedAt });
    }
  }
}

function betsOfToday({ offer, live, liveEvents }: Platform): Bets {
  const now = live.now();
  const over = matchesBetween(offer, now - DAY, now).filter((match) => live.boardOf(match).phase === END);
  const [next, ...future] = matchesBetween(offer, now + HOUR, now + DAY)
    .slice(0, 6)
    .map((match) => betOn(live, match));
  liveEvents.step();
  // The match with the most time left.
  const [running] = live
    .all()
    .map(({ match }) => match)
    .filter((match) => match.sport === 'S' && live.boardOf(match).phase.endsWith('_HALF'))
    .toSorted((a, b) => b.kickOff - a.kickOff);
  const won = over.slice(0, 5).map((match) => betOn(live, match));
  return {
    won,
    lost: over.slice(5, 7).map((match, i) => betOn(live, match, i ? RESULTS.LOST : RESULTS.WON)),
    running: [won[0]!, ...(running ? [betOn(live, running)] : []), next!],
    future,
  };
}

function matchesBetween(offer: Offer, from: number, to: number): readonly Fixture[] {
  return offer
    .between(from, to)
    .filter(({ sport, isSuper, partOf }) => SPORTS.includes(sport) && !isSuper && !partOf);
}

/** Returns a bet on the match. If the match is over, it's on a tip with the wanted result, if there is one. */
function betOn(live: LiveOffer, match: Fixture, wanted: TipResult = RESULTS.WON): TicketMatch {
  const [offered] = oddsOf([SPORT_MARKETS[match.sport]!.all[0]!], probabilitiesOf(match, match.kickOff));
  const { market, specialValue, odds } = offered!;
  const course = live.courseOf(match);
  const { phase } = live.boardOf(match);
  const tips = odds.flatMap((odd, tipIndex): TicketTip[] => {
    if (!odd) return [];
    const tip: TicketTip = {
      market,
      tipIndex,
      specialValue,
      isLive: phase !== NOT_STARTED && phase !== END,
      betPickGroupId: null,
      odd,
      result: RESULTS.UNDECIDED,
    };
    if (phase === END) tip.result = resultOf(match, course, course[0]!, tip);
    return [tip];
  });
  return { match, tips: [tips.find(({ result }) => result === wanted) ?? tips[0]!] };
}

/** Copies the tips, because their results are stored in them. */
function termsOf(stake: number, matches: readonly TicketMatch[], hits = [matches.length]): Terms {
  const own = matches.map(({ match, tips }) => ({ match, tips: tips.map((tip) => ({ ...tip })) }));
  return { stake, systems: [{ hits, matches: own }] };
}

/** Adds tickets that are numbered from 1, so that creating them again replaces them. */
class NumberedTickets {
  private readonly platform: Platform;
  private count = 0;

  constructor(platform: Platform) {
    this.platform = platform;
  }

  /** `details` replace the usual fields of the ticket. */
  add(owner: Account | null, terms: Terms, state: Ticket['state'], details: Partial<Ticket> = {}): void {
    const { live, tickets } = this.platform;
    this.count++;
    const wins = winsOf(terms, tickets.rulesFor({ owner }), state === 'won' ? valueOf : undefined);
    const isPaid = state === 'won' || state === 'cashed-out';
    const firstKickOff = Math.min(...matchesOf(terms).map(({ match }) => match.kickOff));
    tickets.restore({
      uuid: `00000000-0000-4000-a000-${String(this.count).padStart(12, '0')}`,
      code: `K${String(this.count).padStart(7, '0')}`,
      pin: '1234',
      owner,
      paidFrom: 'balance',
      playedAt: Math.min(live.now(), firstKickOff) - HOUR,
      played: terms,
      terms,
      state,
      win: isPaid ? wins.maxWin : 0,
      tax: isPaid ? wins.maxTax : 0,
      ...details,
    });
  }
}
