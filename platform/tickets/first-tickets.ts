import type { Account } from '../accounts/accounts.ts';
import { seededRandom, pick } from '../offer/seeded-random.ts';
import { DAY, type Fixture } from '../offer/fixture.ts';
import { SPORT_MARKETS } from '../offer/markets/sport-markets.ts';
import { oddsOf } from '../offer/odds/market-odds.ts';
import { probabilitiesOf } from '../offer/odds/match-probabilities.ts';
import { END } from '../offer/play/board.ts';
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

/** Creates the tickets that exist when the platform starts. They don't change any balance. */
export function enterFirstTickets({ accounts, offer, live, liveEvents, tickets }: Platform): void {
  const now = live.now();
  const [ana, boris] = ['ana', 'boris'].map((name) => accounts.byUsername(name)!) as [Account, Account];
  const fixtures = (from: number, to: number) =>
    offer
      .between(from, to)
      .filter(({ sport, isSuper, partOf }) => SPORTS.includes(sport) && !isSuper && !partOf);
  const recent = fixtures(now - DAY, now);
  const over = recent.filter((match) => live.boardOf(match).phase === END);
  liveEvents.step();
  // The matches with the most time left first.
  const running = live
    .all()
    .map(({ match }) => match)
    .filter((match) => match.sport === 'S' && live.boardOf(match).phase.endsWith('_HALF'))
    .toSorted((a, b) => b.kickOff - a.kickOff);
  const coming = fixtures(now + HOUR, now + DAY);

  /** Returns a bet on the match. If the match is over, it's on a tip with the wanted result, if there is one. */
  const betOn = (match: Fixture, wanted: TipResult = RESULTS.WON): TicketMatch => {
    const [offered] = oddsOf([SPORT_MARKETS[match.sport]!.all[0]!], probabilitiesOf(match, match.kickOff));
    const { market, specialValue, odds } = offered!;
    const course = live.courseOf(match);
    const isOver = live.boardOf(match).phase === END;
    const tips = odds.flatMap((odd, place): TicketTip[] => {
      if (!odd) return [];
      const tip: TicketTip = {
        market,
        place,
        specialValue,
        isLive: running.includes(match),
        betPickGroupId: null,
        odd,
        result: RESULTS.UNDECIDED,
      };
      if (isOver) tip.result = resultOf(match, course, course[0]!, tip);
      return [tip];
    });
    return { match, tips: [tips.find(({ result }) => result === wanted) ?? tips[0]!] };
  };
  /** Copies the tips, because their results are stored in them. */
  const createTerms = (stake: number, matches: readonly TicketMatch[], hits = [matches.length]): Terms => {
    const own = matches.map(({ match, tips }) => ({ match, tips: tips.map((tip) => ({ ...tip })) }));
    return { stake, systems: [{ hits, matches: own }] };
  };
  let number = 0;
  const enter = (owner: Account | null, terms: Terms, state: Ticket['state'], more: Partial<Ticket> = {}) => {
    number++;
    const wins = winsOf(terms, tickets.rulesFor({ owner }), state === 'won' ? valueOf : undefined);
    const isPaid = state === 'won' || state === 'cashed-out';
    const firstKickOff = Math.min(...matchesOf(terms).map(({ match }) => match.kickOff));
    tickets.restore({
      uuid: `00000000-0000-4000-a000-${String(number).padStart(12, '0')}`,
      code: `K${String(number).padStart(7, '0')}`,
      pin: '1234',
      owner,
      paidFrom: 'balance',
      playedAt: Math.min(now, firstKickOff) - HOUR,
      played: terms,
      terms,
      state,
      win: isPaid ? wins.maxWin : 0,
      tax: isPaid ? wins.maxTax : 0,
      ...more,
    });
  };

  enterHistory();
  const won = over.slice(0, 5).map((match) => betOn(match));
  const lost = over.slice(5, 7).map((match, i) => betOn(match, i ? RESULTS.LOST : RESULTS.WON));
  const cancelled = lost.map(({ match, tips }) => ({
    match,
    tips: tips.map((tip) => ({ ...tip, result: RESULTS.CANCELLED })),
  }));
  const open = [...over.slice(0, 1), ...running.slice(0, 1), ...coming.slice(0, 1)].map((match) =>
    betOn(match),
  );
  const later = coming.slice(1, 6).map((match) => betOn(match));
  enter(boris, createTerms(50, lost), 'lost');
  enter(boris, createTerms(50, later.slice(0, 2)), 'open');
  enter(null, createTerms(200, later.slice(0, 3)), 'open', { code: 'SHOP0001', paidFrom: 'shop' });
  enter(null, createTerms(200, won.slice(0, 3)), 'won', {
    code: 'SHOP0002',
    paidFrom: 'shop',
    presentedAs: 3,
  });
  enter(ana, createTerms(100, won.slice(0, 2)), 'lost', { presentedAs: 6 });
  enter(ana, createTerms(100, cancelled), 'lost', { presentedAs: 5 });
  enter(ana, createTerms(100, won.slice(3)), 'won', { presentedAs: 3 });
  enter(ana, createTerms(100, won.slice(0, 1)), 'won', { presentedAs: 2 });
  enter(ana, createTerms(100, lost), 'lost');
  enter(ana, createTerms(150, won), 'won');
  enter(ana, createTerms(100, later.slice(2)), 'cashed-out', { win: 85, tax: 0 });
  enter(ana, createTerms(300, later.slice(0, 2)), 'open', { played: createTerms(500, later.slice(0, 3)) });
  enter(ana, createTerms(100, later.slice(0, 2)), 'open', { isBetBuilder: true });
  enter(ana, createTerms(200, later.slice(1, 3)), 'open', { paidFrom: 'freebet' });
  enter(ana, createTerms(240, later.slice(0, 4), [2, 3]), 'open');
  enter(ana, createTerms(100, open), 'open', { playedAt: now - 2 * HOUR });

  function enterHistory(): void {
    const dice = seededRandom('first-tickets');
    const lastDays = Array.from({ length: HISTORY.days }, (_, i) => i + 1);
    const olderDays = Array.from({ length: HISTORY.months }, (_, i) => HISTORY.days * (i + 2));
    for (const daysAgo of [...lastDays, ...olderDays].toReversed()) {
      const end = now - daysAgo * DAY;
      const bets = fixtures(end - DAY / 2, end - 3 * HOUR)
        .slice(0, HISTORY.matchesPerDay)
        .map((match) => betOn(match, dice() < 0.75 ? RESULTS.WON : RESULTS.LOST));
      for (let i = 0; i < HISTORY.ticketsPerDay && bets.length; i++) {
        const chosen = new Set([pick(bets, dice), pick(bets, dice), pick(bets, dice)]);
        const isWon = [...chosen].every(({ tips }) => tips[0]!.result === RESULTS.WON);
        const stake = 20 * Math.ceil(10 * dice());
        const playedAt = end - DAY / 2 + (i * HOUR) / HISTORY.ticketsPerDay;
        enter(ana, createTerms(stake, [...chosen]), isWon ? 'won' : 'lost', { playedAt });
      }
    }
  }
}
