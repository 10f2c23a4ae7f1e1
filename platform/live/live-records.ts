import { groupTokenOf } from '../offer/leagues.ts';
import { noteOn } from '../offer/notes.ts';
import { providersOf } from '../offer/providers.ts';
import { SPORTS } from '../offer/sports.ts';
import { translate } from '../texts/localized-text.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Board } from '../offer/play/board.ts';
import { type Stats, clockOf, statsOf } from './score-board.ts';

/** Records of the live offer, as sent to clients. Keys are short because there are very many records. */
export interface HeaderRecord {
  /** Match code. */
  readonly mc: number;
  /** Round of the offer. Running matches belong to the current one, even if they began in the previous one. */
  readonly r: number;
  /** "RUNNING", "STOPPED" or "FINISHED". */
  readonly ls: string;
  /** Shown in the live offer. */
  readonly liv: boolean;
  /** Open for bets. */
  readonly ba: boolean;
  /** Time of the last change. Clients ignore records that are older than theirs. */
  readonly lct: number;
  readonly [key: string]: unknown;
}

export interface ResultRecord {
  readonly mc: number;
  readonly mi: number;
  readonly rt: 'LIVE';
  /** The phase, and when it began. */
  readonly p: string;
  readonly pst: number;
  /** Minute of the phase and of the match, or the remaining seconds. */
  readonly cpm?: number;
  readonly cm?: number;
  readonly rpt?: number;
  readonly hs: Stats;
  readonly as: Stats;
  /** The side that serves, and those that scored the first and the last goal. */
  readonly spl?: string;
  readonly fg?: string;
  readonly lg?: string;
  readonly lct: number;
}

export interface BetRecord {
  readonly id: number;
  readonly bc: number;
  readonly mId: number;
  readonly mc: number;
  /** The special value, when there is one. */
  readonly sv?: string;
  /** "U" is open, "K" withdrawn, "S" settled. */
  readonly st: 'U' | 'K' | 'S';
  /** Temporarily suspended. */
  readonly d: boolean;
  readonly lct: number;
  /** Odd (`ov`) and tip code (`bpc`), by tip code. */
  readonly om: Readonly<Record<string, { readonly ov: number; readonly bpc: number }>>;
}

/** The fields that change during the match. */
export type HeaderState = Pick<HeaderRecord, 'mc' | 'r' | 'ls' | 'liv' | 'ba' | 'lct'>;

/** Header with names in a language. Other live records contain no texts. */
export function headerRecord(
  { match, state }: { readonly match: Fixture; readonly state: HeaderState },
  language: string,
): HeaderRecord {
  const { league, sport, kickOff } = match;
  const { feed, externalId, brMatchId, streamSource, imgStreamId, feedConstructId, statsPerformId } =
    providersOf(match);
  const index = SPORTS.findIndex(({ code }) => code === sport);
  return {
    id: match.id,
    h: match.home,
    a: match.away,
    lg: translate(league.fullName, language),
    lsv: league.order,
    s: sport,
    sn: translate(SPORTS[index]!.name, language),
    ssv: index + 1,
    kot: kickOff,
    ss: streamSource,
    sti: imgStreamId,
    fci: feedConstructId,
    spi: streamSource === 'SP' ? statsPerformId : undefined,
    bri: brMatchId,
    lmt: true,
    mte: feed === 'BA',
    eid: externalId,
    inf: noteOn(match, language),
    fd: feed,
    lid: league.id,
    gr: groupTokenOf(league.country, language),
    lsh: league.shortName,
    bd: !!league.isAroundTheClock,
    flag: league.country.code,
    ...state,
  };
}

/** Score and clock of a match at a board. */
export function resultRecord(match: Fixture, board: Board, now: number, stamp: number): ResultRecord {
  const { sport, code, id, kickOff } = match;
  const [hs, as] = statsOf(sport, board);
  return {
    mi: 1_000_000_000 + id,
    mc: code,
    rt: 'LIVE',
    p: board.phase,
    pst: kickOff + board.phaseAt,
    ...clockOf(sport, board, now - kickOff),
    hs,
    as,
    spl: board.serving,
    fg: board.firstGoal,
    lg: board.lastGoal,
    lct: stamp,
  };
}
