import { wave } from '../offer/dice.ts';
import type { Fixture } from '../offer/fixture.ts';
import { betCodeOf } from '../offer/markets/catalogue.ts';
import { NO_LINE } from '../offer/markets/market.ts';
import { SPORT_MARKETS, duringTheMatch } from '../offer/markets/sport-markets.ts';
import { type MarketOdds, oddsOf } from '../offer/odds/market-odds.ts';
import { outlookOf } from '../offer/odds/match-outlook.ts';
import { courseOf } from '../offer/play/course.ts';
import { type SetOdd, withSetOdds } from '../offer/offer.ts';
import { type Board, END } from '../offer/play/board.ts';
import {
  type BetRecord,
  type HeaderRecord,
  type HeaderState,
  type ResultRecord,
  resultRecord,
} from './live-records.ts';

/** Live odds change quickly, so the operator takes a higher margin. */
const MORE_MARGIN = 0.015;
/** Effect and period (in ms) of the changing opinion of bettors during the match. */
const MOOD = 0.06;
const MOOD_LASTS = 150_000;

/** A match that is being played, with its current records. */
export class LiveMatch {
  readonly match: Fixture;
  state: HeaderState;
  result: ResultRecord;
  /** Open bets by market and special value. */
  readonly bets = new Map<string, BetRecord>();
  /** Closed and settled bets, for clients that were disconnected at that time. */
  readonly closed: BetRecord[] = [];
  /** When the odds were last calculated. */
  pricedAt = 0;
  /** Header fields that a test has set. */
  fixedState: Partial<HeaderRecord> = {};
  /** Previous versions of the records. */
  readonly former: { header?: HeaderState; result?: ResultRecord; readonly bets: Map<number, BetRecord> } = {
    bets: new Map(),
  };

  private course: readonly Board[];
  private place = 0;
  private setOdds: readonly SetOdd[] = [];
  private pricedBoard: Board | null = null;
  private wasShut = false;
  private numberOfBets = 0;

  constructor(match: Fixture, now: number, stamp: number) {
    this.match = match;
    this.course = courseOf(match);
    this.state = this.headerAt(now, stamp);
    this.result = this.resultAt(now, stamp);
  }

  boardAt(now: number): Board {
    const time = now - this.match.kickOff;
    if (this.course[this.place]!.at > time) this.place = 0;
    while ((this.course[this.place + 1]?.at ?? Infinity) <= time) this.place++;
    return this.course[this.place]!;
  }

  get boards(): readonly Board[] {
    return this.course;
  }

  /** The last board. The match ends like this unless a test changes it. */
  get end(): Board {
    return this.course.at(-1)!;
  }

  /** Whether the odds have to change at once: something has happened, or betting opens again. */
  isPriceOverdue(now: number): boolean {
    const board = this.boardAt(now);
    return board !== this.pricedBoard || isShut(board, now - this.match.kickOff) !== this.wasShut;
  }

  /** Simulates the match again from this board on. */
  turnTo(board: Board): void {
    const before = this.course.filter(({ at }) => at < board.at);
    this.course = [...before, ...(board.phase === END ? [board] : courseOf(this.match, board))];
    this.place = 0;
  }

  setOdd(odd: SetOdd): void {
    this.setOdds = [...this.setOdds, odd];
    this.pricedBoard = null;
  }

  /** Updates the header and returns whether clients need the new one. */
  updateHeader(now: number, stamp: number): boolean {
    const state = this.headerAt(now, stamp);
    const isNews = JSON.stringify({ ...state, lct: 0 }) !== JSON.stringify({ ...this.state, lct: 0 });
    if (isNews) {
      this.former.header = { ...this.state };
      this.state = state;
    }
    return isNews;
  }

  updateResult(now: number, stamp: number): boolean {
    const result = this.resultAt(now, stamp);
    const isNews = JSON.stringify({ ...result, lct: 0 }) !== JSON.stringify({ ...this.result, lct: 0 });
    if (isNews) {
      this.former.result = this.result;
      this.result = result;
    }
    return isNews;
  }

  /** Calculates the odds again and returns the bets that have changed. */
  updateBets(now: number, stamp: number, depth: number): readonly BetRecord[] {
    const board = this.boardAt(now);
    this.pricedAt = now;
    this.pricedBoard = board;
    this.wasShut = isShut(board, now - this.match.kickOff);
    const changed: BetRecord[] = [];
    const open = new Set<string>();
    for (const offer of board.phase === END ? [] : this.offers(now, board, depth)) {
      const key = `${betCodeOf(this.match.sport, offer.market)} ${offer.specialValue}`;
      open.add(key);
      const old = this.bets.get(key);
      const bet = this.betOf(offer, old?.id, stamp);
      if (old && isSameBet(old, bet)) continue;
      if (old) this.former.bets.set(old.id, old);
      this.bets.set(key, bet);
      changed.push(bet);
    }
    for (const [key, bet] of this.bets) {
      if (open.has(key)) continue;
      this.bets.delete(key);
      this.former.bets.delete(bet.id);
      const last: BetRecord = { ...bet, st: board.phase === END ? 'S' : 'K', lct: stamp };
      this.closed.push(last);
      changed.push(last);
    }
    return changed;
  }

  private offers(now: number, board: Board, depth: number): readonly MarketOdds[] {
    const { id, sport } = this.match;
    const mood = MOOD * wave(id, now, MOOD_LASTS);
    const markets = duringTheMatch(SPORT_MARKETS[sport]!);
    const offers = oddsOf(markets, outlookOf(this.match, now, board, mood), depth, MORE_MARGIN);
    return this.setOdds.length ? offers.map((offer) => withSetOdds(offer, this.setOdds)) : offers;
  }

  private betOf(offer: MarketOdds, id: number | undefined, stamp: number): BetRecord {
    const { market, specialValue, odds } = offer;
    // Fields that are the same in all bets of a match come first, which improves compression.
    return {
      mId: this.result.mi,
      mc: this.match.code,
      st: 'U',
      d: this.wasShut,
      lct: stamp,
      id: id ?? (this.match.id % 1_000_000) * 10_000 + ++this.numberOfBets,
      bc: betCodeOf(this.match.sport, market),
      ...(specialValue !== NO_LINE && { sv: specialValue }),
      om: Object.fromEntries(market.tips.map(({ code }, i) => [code, { bpc: code, ov: odds[i] ?? 0 }])),
    };
  }

  private headerAt(now: number, stamp: number): HeaderState {
    const { phase, stopped } = this.boardAt(now);
    const mc = this.match.code;
    if (phase === END) return { mc, ls: 'FINISHED', liv: false, ba: false, lct: stamp };
    return { mc, ls: stopped ? 'STOPPED' : 'RUNNING', liv: true, ba: true, ...this.fixedState, lct: stamp };
  }

  private resultAt(now: number, stamp: number): ResultRecord {
    return resultRecord(this.match, this.boardAt(now), now, stamp);
  }
}

function isShut({ shutUntil = -Infinity, stopped = false }: Board, time: number): boolean {
  return stopped || shutUntil > time;
}

function isSameBet(one: BetRecord, other: BetRecord): boolean {
  return one.d === other.d && Object.entries(one.om).every(([tip, { ov }]) => other.om[tip]?.ov === ov);
}
