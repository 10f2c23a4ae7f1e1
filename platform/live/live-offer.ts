import { seededRandom } from '../offer/seeded-random.ts';
import type { Fixture } from '../offer/fixture.ts';
import { SPORT_MARKETS } from '../offer/markets/sport-markets.ts';
import { DEFAULT_DEPTH } from '../offer/odds/market-odds.ts';
import type { Offer } from '../offer/offer.ts';
import { type Board, WARM_UP } from '../offer/play/board.ts';
import { boardAt, courseOf } from '../offer/play/course.ts';
import { USUAL_LIVE_MATCHES } from '../offer/programme.ts';
import { LiveMatch } from './live-match.ts';
import type { BetRecord } from './live-records.ts';

/** Number of live odds, and how often they change. */
export interface LiveScale {
  /** Total number of open odds. Without it, matches have their usual lines. */
  readonly odds?: number;
  readonly oddChangesPerSecond: number;
}

const DEFAULT_SCALE: LiveScale = { oddChangesPerSecond: 150 };

/** If there are more matches than usual, each has 200 odds, and one odd in 60 changes every second. */
export function scaleFor(matches: number): LiveScale {
  if (matches <= USUAL_LIVE_MATCHES) return DEFAULT_SCALE;
  return { odds: matches * 200, oddChangesPerSecond: (matches * 200) / 60 };
}

/** Changes in one step of the clock. */
export interface Changes {
  readonly headers: readonly LiveMatch[];
  readonly results: readonly LiveMatch[];
  readonly bets: readonly BetRecord[];
}

const MAX_MATCH_DURATION = 4 * 3_600_000;
/** Matches stay for this time after their end, so that clients get the final result. */
const FINISHED_MATCH_LIFETIME = 5 * 60_000;
const removalTimeOf = ({ match, end }: LiveMatch) => match.kickOff + end.at + FINISHED_MATCH_LIFETIME;
/** Matches that kick off together appear one after the other within this time. */
const OPENING_PERIOD = 60_000;
const openingTimeOf = ({ id, kickOff }: Fixture) =>
  kickOff - WARM_UP + OPENING_PERIOD * seededRandom('opening', id)();
const REMOVED_MATCH_RETENTION = 6 * 3_600_000;
const MAX_DEPTH = 40;

/** Matches that are being played. They advance with the clock, even if no client is connected. */
export class LiveOffer {
  /** Changes are known from this time on. Clients with older data have to load the whole offer again. */
  changesSince: number;
  private readonly offer: Offer;
  private readonly scale: LiveScale;
  private readonly running = new Map<number, LiveMatch>();
  /** Matches that were removed, by id. */
  private readonly removed = new Map<number, { readonly code: number; readonly at: number }>();
  /** Courses of matches that a test has changed. */
  private readonly changedBoards = new Map<number, readonly Board[]>();
  private depth = DEFAULT_DEPTH;
  private lastStamp: number;
  private lastStep: number;
  private stoppedAt: number | null = null;

  constructor(offer: Offer, scale = DEFAULT_SCALE) {
    this.offer = offer;
    this.scale = scale;
    this.lastStamp = this.lastStep = this.changesSince = offer.now();
  }

  all(): readonly LiveMatch[] {
    return [...this.running.values()];
  }

  byCode(code: number): LiveMatch | undefined {
    return this.all().find(({ match }) => match.code === code);
  }

  /** Codes of the matches that were removed after this time. */
  removedAfter(stamp: number): readonly number[] {
    return [...this.removed.values()].filter(({ at }) => at > stamp).map(({ code }) => code);
  }

  /** All boards of a match, including those in the future. */
  courseOf(match: Fixture): readonly Board[] {
    return this.changedBoards.get(match.id) ?? courseOf(match);
  }

  /** Final board of a match, even if it's still in the future. */
  endOf(match: Fixture): Board {
    return this.courseOf(match).at(-1)!;
  }

  /** Current board of any match, including those without live bets. */
  boardOf(match: Fixture): Board {
    return boardAt(this.courseOf(match), this.now() - match.kickOff);
  }

  /** Advances the matches to the current time. */
  step(): Changes {
    const now = this.now();
    const stamp = this.stamp();
    const entered = this.addStartingMatches(now, stamp);
    const headers = new Set(entered);
    const results = new Set(entered);
    const bets: BetRecord[] = [];
    for (const live of this.running.values()) {
      if (live.updateHeader(now, stamp)) headers.add(live);
      if (live.updateResult(now, stamp)) results.add(live);
      if (live.needsNewOdds(now)) bets.push(...live.updateBets(now, stamp, this.depth));
    }
    bets.push(...this.moveOdds(now, stamp, oddsIn(bets)));
    this.removeFinishedMatches(now, stamp);
    this.lastStep = now;
    return { headers: [...headers], results: [...results], bets };
  }

  /** Returns a timestamp that is later than all previous ones. */
  stamp(): number {
    this.lastStamp = Math.max(this.lastStamp + 1, this.offer.now());
    return this.lastStamp;
  }

  /** Current time of the matches. Tests can stop it. */
  now(): number {
    return this.stoppedAt ?? this.offer.now();
  }

  stopClock(isStopped: boolean): void {
    this.stoppedAt = isStopped ? this.now() : null;
  }

  changeBoard(live: LiveMatch, board: Board): void {
    live.replayFrom(board);
    this.changedBoards.set(live.match.id, live.course);
  }

  /** Discards everything that tests have changed. */
  reset(): void {
    this.stoppedAt = null;
    this.running.clear();
    this.removed.clear();
    this.changedBoards.clear();
    this.changesSince = this.stamp();
  }

  /** Adds matches that are about to begin, and those that began while the platform was suspended. */
  private addStartingMatches(now: number, stamp: number): readonly LiveMatch[] {
    const entered: LiveMatch[] = [];
    for (const match of this.offer.between(now - MAX_MATCH_DURATION, now + WARM_UP)) {
      const isKnown = this.running.has(match.id) || this.removed.has(match.id);
      if (isKnown || !isPlayedLive(match) || now < openingTimeOf(match)) continue;
      const live = new LiveMatch(match, now, stamp);
      const removedAt = removalTimeOf(live);
      if (removedAt <= now) this.removed.set(match.id, { code: match.code, at: removedAt });
      else entered.push(live);
    }
    const isFirstRun = !this.running.size;
    for (const live of entered) this.running.set(live.match.id, live);
    if (isFirstRun) this.addLines(now, stamp);
    return entered;
  }

  /** Adds lines to all matches until there are as many odds as the scale requires. */
  private addLines(now: number, stamp: number): void {
    this.depth = DEFAULT_DEPTH;
    const count = () => oddsIn(this.all().flatMap(({ bets }) => [...bets.values()]));
    while (this.scale.odds && this.depth < MAX_DEPTH) {
      for (const live of this.running.values()) live.updateBets(now, stamp, this.depth);
      if (count() >= this.scale.odds) return;
      this.depth++;
    }
  }

  /** Changes odds between goals, oldest first, as many as the scale requires. */
  private moveOdds(now: number, stamp: number, moved: number): readonly BetRecord[] {
    const wanted = (this.scale.oddChangesPerSecond * (now - this.lastStep)) / 1000;
    const changed: BetRecord[] = [];
    for (const live of this.all().toSorted((a, b) => a.pricedAt - b.pricedAt)) {
      if (moved >= wanted || live.pricedAt === now) break;
      const bets = live.updateBets(now, stamp, this.depth);
      changed.push(...bets);
      moved += oddsIn(bets);
    }
    return changed;
  }

  private removeFinishedMatches(now: number, stamp: number): void {
    for (const [id, live] of this.running) {
      if (removalTimeOf(live) > now) continue;
      this.running.delete(id);
      this.removed.set(id, { code: live.match.code, at: stamp });
    }
    for (const [id, { at }] of this.removed) if (at < now - REMOVED_MATCH_RETENTION) this.removed.delete(id);
  }
}

export function isPlayedLive({ sport, partOf }: Fixture): boolean {
  return !partOf && !!SPORT_MARKETS[sport]!.liveTop;
}

function oddsIn(bets: readonly BetRecord[]): number {
  return bets.reduce((all, { om }) => all + Object.keys(om).length, 0);
}
