import { wave } from '../offer/seeded-random.ts';
import type { Fixture } from '../offer/fixture.ts';
import { betCodeOf } from '../offer/markets/catalogue.ts';
import { NO_LINE } from '../offer/markets/market.ts';
import { roundOf } from '../offer/match-record.ts';
import { SPORT_MARKETS, liveMarkets } from '../offer/markets/sport-markets.ts';
import { type MarketOdds, oddsOf } from '../offer/odds/market-odds.ts';
import { probabilitiesOf } from '../offer/odds/match-probabilities.ts';
import { boardAt, courseOf } from '../offer/play/course.ts';
import { type ManualOdd, withManualOdds } from '../offer/offer.ts';
import { type Board, END } from '../offer/play/board.ts';
import {
  type BetRecord,
  type HeaderRecord,
  type HeaderState,
  type ResultRecord,
  resultRecord,
} from './live-records.ts';

/** Live odds change quickly, so the operator takes a higher margin. */
const LIVE_EXTRA_MARGIN = 0.015;
/** Effect and period (in ms) of the changing opinion of bettors during the match. */
const OPINION_EFFECT = 0.06;
const OPINION_PERIOD = 150_000;

/** Previous versions of a match's records. */
interface PreviousRecords {
  header?: HeaderState;
  result?: ResultRecord;
  readonly bets: Map<number, BetRecord>;
}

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
  readonly previous: PreviousRecords = { bets: new Map() };

  /** All boards of the match, including those in the future. */
  course: readonly Board[];
  private manualOdds: readonly ManualOdd[] = [];
  private pricedBoard: Board | null = null;
  private wasSuspended = false;
  private numberOfBets = 0;

  constructor(match: Fixture, now: number, stamp: number) {
    this.match = match;
    this.course = courseOf(match);
    this.state = this.headerAt(now, stamp);
    this.result = this.resultAt(now, stamp);
  }

  boardAt(now: number): Board {
    return boardAt(this.course, now - this.match.kickOff);
  }

  /** The last board. The match ends like this unless a test changes it. */
  get end(): Board {
    return this.course.at(-1)!;
  }

  /** Whether the odds have to change at once: something has happened, or betting opens again. */
  needsNewOdds(now: number): boolean {
    const board = this.boardAt(now);
    return board !== this.pricedBoard || isSuspended(board, now - this.match.kickOff) !== this.wasSuspended;
  }

  /** Simulates the match again from this board on. */
  replayFrom(board: Board): void {
    const before = this.course.filter(({ at }) => at < board.at);
    this.course = [...before, ...(board.phase === END ? [board] : courseOf(this.match, board))];
  }

  setOdd(odd: ManualOdd): void {
    this.manualOdds = [...this.manualOdds, odd];
    this.pricedBoard = null;
  }

  /** Updates the header and returns whether clients need the new one. */
  updateHeader(now: number, stamp: number): boolean {
    const state = this.headerAt(now, stamp);
    if (isSameRecord(state, this.state)) return false;
    this.previous.header = this.state;
    this.state = state;
    return true;
  }

  updateResult(now: number, stamp: number): boolean {
    const result = this.resultAt(now, stamp);
    if (isSameRecord(result, this.result)) return false;
    this.previous.result = this.result;
    this.result = result;
    return true;
  }

  /** Calculates the odds again and returns the bets that have changed. */
  updateBets(now: number, stamp: number, depth: number): readonly BetRecord[] {
    const board = this.boardAt(now);
    this.pricedAt = now;
    this.pricedBoard = board;
    this.wasSuspended = isSuspended(board, now - this.match.kickOff);
    const changed: BetRecord[] = [];
    const open = new Set<string>();
    const isOver = board.phase === END;
    for (const offer of isOver ? [] : this.offers(now, board, depth)) {
      const key = this.keyOf(offer);
      open.add(key);
      const old = this.bets.get(key);
      const bet = this.betOf(offer, old?.id, stamp);
      if (old && isSameBet(old, bet)) continue;
      if (old) this.previous.bets.set(old.id, old);
      this.bets.set(key, bet);
      changed.push(bet);
    }
    return [...changed, ...this.closeBetsExcept(open, isOver ? 'S' : 'K', stamp)];
  }

  /** Returns the open bet on a market at a special value. */
  betOn(offer: Pick<MarketOdds, 'market' | 'specialValue'>): BetRecord | undefined {
    return this.bets.get(this.keyOf(offer));
  }

  private closeBetsExcept(open: ReadonlySet<string>, st: 'K' | 'S', stamp: number): readonly BetRecord[] {
    const closing = [...this.bets].filter(([key]) => !open.has(key));
    const closed = closing.map(([, bet]): BetRecord => ({ ...bet, st, lct: stamp }));
    for (const [key, { id }] of closing) {
      this.bets.delete(key);
      this.previous.bets.delete(id);
    }
    this.closed.push(...closed);
    return closed;
  }

  private keyOf({ market, specialValue }: Pick<MarketOdds, 'market' | 'specialValue'>): string {
    return `${betCodeOf(this.match.sport, market)} ${specialValue}`;
  }

  private offers(now: number, board: Board, depth: number): readonly MarketOdds[] {
    const { id, sport } = this.match;
    const opinion = OPINION_EFFECT * wave(id, now, OPINION_PERIOD);
    const markets = liveMarkets(SPORT_MARKETS[sport]!);
    const probabilities = probabilitiesOf(this.match, now, board, opinion);
    return withManualOdds(oddsOf(markets, probabilities, depth, LIVE_EXTRA_MARGIN), this.manualOdds);
  }

  private betOf(offer: MarketOdds, id: number | undefined, stamp: number): BetRecord {
    const { market, specialValue, odds } = offer;
    // Fields that are the same in all bets of a match come first, which improves compression.
    return {
      mId: this.result.mi,
      mc: this.match.code,
      st: 'U',
      d: this.wasSuspended,
      lct: stamp,
      id: id ?? (this.match.id % 1_000_000) * 10_000 + ++this.numberOfBets,
      bc: betCodeOf(this.match.sport, market),
      ...(specialValue !== NO_LINE && { sv: specialValue }),
      om: Object.fromEntries(market.tips.map(({ code }, i) => [code, { bpc: code, ov: odds[i] ?? 0 }])),
    };
  }

  private headerAt(now: number, stamp: number): HeaderState {
    const { phase, stopped } = this.boardAt(now);
    const common = { mc: this.match.code, r: roundOf(now), lct: stamp };
    if (phase === END) return { ...common, ls: 'FINISHED', liv: false, ba: false };
    const ls = stopped ? 'STOPPED' : 'RUNNING';
    return { ...common, ls, liv: true, ba: true, ...this.fixedState };
  }

  private resultAt(now: number, stamp: number): ResultRecord {
    return resultRecord(this.match, this.boardAt(now), now, stamp);
  }
}

function isSuspended({ suspendedUntil = -Infinity, stopped = false }: Board, time: number): boolean {
  return stopped || suspendedUntil > time;
}

/** Whether two records differ only in their time. */
function isSameRecord(one: HeaderState | ResultRecord, other: HeaderState | ResultRecord): boolean {
  return JSON.stringify({ ...one, lct: 0 }) === JSON.stringify({ ...other, lct: 0 });
}

function isSameBet(one: BetRecord, other: BetRecord): boolean {
  return one.d === other.d && Object.entries(one.om).every(([tip, { ov }]) => other.om[tip]?.ov === ov);
}
