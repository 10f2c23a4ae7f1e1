import type { LiveOffer } from '../live/live-offer.ts';
import { type ResultRecord, resultRecord } from '../live/live-records.ts';
import type { Stats } from '../live/score-board.ts';
import type { Fixture } from '../offer/fixture.ts';
import { matchHeader } from '../offer/match-record.ts';
import type { Offer } from '../offer/offer.ts';
import { type Board, END } from '../offer/play/board.ts';
import { boardAt } from '../offer/play/course.ts';
import { SPORT_RULES } from '../offer/play/sport-rules.ts';

/** Status codes of a match. */
const STATUS = { OPEN: 0, FINISHED: 1, INTERRUPTED: 7 };

/**
 * In one of eight football matches, the number of corners is corrected three minutes after the end: the home
 * side gets one more.
 */
const CORRECTED_EVERY = 8;
const CORRECTION_DELAY = 3 * 60_000;
const LONGEST_MATCH = 4 * 3_600_000;

/** Values that were set by hand. */
export interface Correction {
  readonly status?: number;
  readonly matchInfo?: string;
  /** Scores of each side, by type. */
  readonly home?: Stats;
  readonly away?: Stats;
}

/** Results of matches, taken from their simulated course. */
export class PublishedResults {
  /** Minimum number of results per day. If there are fewer, they are repeated with other ids. */
  minResultsPerDay = 0;
  private readonly offer: Offer;
  private readonly live: LiveOffer;
  private readonly corrections = new Map<number, Correction>();

  constructor(offer: Offer, live: LiveOffer) {
    this.offer = offer;
    this.live = live;
  }

  /** Returns the results of all matches that started in this period, by sport, the latest first. */
  between(from: number, to: number, language: string) {
    const matches = this.played(from, Math.min(to, this.live.now() + 1)).toSorted(
      (one, other) => other.kickOff - one.kickOff || one.league.order - other.league.order,
    );
    const records = matches.map((match) => this.recordOf(match, language));
    const rounds = records.length ? Math.max(1, Math.ceil(this.minResultsPerDay / records.length)) : 0;
    const all = Array.from({ length: rounds }, (_, round) =>
      records.map((record) => ({
        ...record,
        id: record.id + round * 1e9,
        matchCode: record.matchCode + round * 1e5,
      })),
    );
    return Object.fromEntries(Map.groupBy(all.flat(), ({ sport }) => sport));
  }

  recordOf(match: Fixture, language: string) {
    const header = matchHeader(match, language);
    const board = this.live.boardOf(match);
    const { status = statusOf(board), matchInfo = header.matchInfo } = this.corrections.get(match.id) ?? {};
    return {
      id: header.id,
      matchCode: header.matchCode,
      sport: header.sport,
      sportToken: header.sportToken,
      home: header.home,
      away: header.away,
      kickOffTime: header.kickOffTime,
      matchInfo,
      leagueId: header.leagueId,
      leagueName: header.leagueName,
      leagueToken: header.leagueToken,
      leagueSortValue: header.leagueSortValue,
      leagueGroupId: header.leagueGroupId,
      leagueGroupToken: header.leagueGroupToken,
      status,
      resultsType: status === STATUS.OPEN ? 'ES' : 'OFFICIAL',
      matchResult: this.resultOf(match, board),
    };
  }

  /** Returns the score of a match. While the match is live, "FULLTIME" is the current score. */
  resultOf(match: Fixture, board = this.live.boardOf(match)): ResultRecord {
    const now = this.live.now();
    const result = resultRecord(match, board, now, now);
    const { home, away } = this.corrections.get(match.id) ?? {};
    const corners = result.hs['FULLTIME_CORNERS'];
    const isMiscounted =
      corners && board.phase === END && isCorrectedLater(match) && now - this.endOf(match) < CORRECTION_DELAY;
    return {
      ...result,
      hs: {
        ...result.hs,
        FULLTIME: result.hs['CURRENT_SCORE']!,
        ...(isMiscounted && { FULLTIME_CORNERS: corners - 1 }),
        ...home,
      },
      as: { ...result.as, FULLTIME: result.as['CURRENT_SCORE']!, ...away },
    };
  }

  /** Returns the matches whose result changed later than `after`, up to and including `until`. */
  changed(after: number, until: number): readonly Fixture[] {
    const isNew = (time: number) => time > after && time <= until;
    return this.played(until - LONGEST_MATCH, until).filter(
      (match) =>
        this.live.courseOf(match).some(({ at }) => isNew(match.kickOff + at)) ||
        (isCorrectedLater(match) && isNew(this.endOf(match) + CORRECTION_DELAY)),
    );
  }

  /**
   * Returns whether a result is official: if the match has ended, is interrupted, or has continued after an
   * interruption since the given time.
   */
  isOfficial(match: Fixture, since: number): boolean {
    const before = boardAt(this.live.courseOf(match), since - match.kickOff);
    return !!before.stopped || this.recordOf(match, 'en').resultsType === 'OFFICIAL';
  }

  correct(match: Fixture, correction: Correction): void {
    this.corrections.set(match.id, { ...this.corrections.get(match.id), ...correction });
  }

  reset(): void {
    this.minResultsPerDay = 0;
    this.corrections.clear();
  }

  /** Leaves out races, whose results only appear on tickets. */
  private played(from: number, to: number): readonly Fixture[] {
    return this.offer.between(from, to).filter(({ sport }) => SPORT_RULES[sport]!.kind !== 'race');
  }

  private endOf(match: Fixture): number {
    return match.kickOff + this.live.endOf(match).at;
  }
}

const isCorrectedLater = ({ sport, id }: Fixture) => sport === 'S' && id % CORRECTED_EVERY === 0;

function statusOf({ phase, stopped }: Board): number {
  if (phase === END) return STATUS.FINISHED;
  return stopped ? STATUS.INTERRUPTED : STATUS.OPEN;
}
