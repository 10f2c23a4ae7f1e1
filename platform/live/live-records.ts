import { roundOf } from '../offer/match-record.ts';
import { groupTokenOf } from '../offer/leagues.ts';
import { noteOn } from '../offer/notes.ts';
import { providersOf } from '../offer/providers.ts';
import { SPORTS } from '../offer/sports.ts';
import { nameIn } from '../texts/names.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Board } from '../offer/play/board.ts';
import { type Stats, clockOf, statsOf } from './score-board.ts';

/** The records of the live offer as they travel: their keys are cut short, for there are very many of them. */
export interface HeaderRecord {
  /** The match. */
  readonly mc: number;
  /** "RUNNING", "STOPPED" or "FINISHED". */
  readonly ls: string;
  /** Shown in live. */
  readonly liv: boolean;
  /** Open for bets. */
  readonly ba: boolean;
  /** When the record last changed; of two, the later one holds. */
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
  /** Minutes of the phase and of the match, or the seconds that are left. */
  readonly cpm?: number;
  readonly cm?: number;
  readonly rpt?: number;
  readonly hs: Stats;
  readonly as: Stats;
  /** Who serves, scored first and scored last. */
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
  /** Suspended for a moment. */
  readonly d: boolean;
  readonly lct: number;
  /** By the code of the tip: the odd and the code of the outcome. */
  readonly om: Readonly<Record<string, { readonly ov: number; readonly bpc: number }>>;
}

/** What of it changes while the match is played. */
export type HeaderState = Pick<HeaderRecord, 'mc' | 'ls' | 'liv' | 'ba' | 'lct'>;

/** Matches as they are called in a language; everything else of the live offer needs no words. */
export function headerRecord(
  { match, state }: { readonly match: Fixture; readonly state: HeaderState },
  language: string,
): HeaderRecord {
  const { league, sport, kickOff } = match;
  const { feed, externalId, brMatchId, streamSource, imgStreamId, feedConstructId, statsPerformId } =
    providersOf(match);
  const place = SPORTS.findIndex(({ code }) => code === sport);
  return {
    id: match.id,
    // Whatever runs stands in the offer of this moment, also what began before midnight.
    r: roundOf(Date.now()),
    h: match.home,
    a: match.away,
    lg: nameIn(league.fullName, language),
    lsv: league.order,
    s: sport,
    sn: nameIn(SPORTS[place]!.name, language),
    ssv: place + 1,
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
    bd: !!league.always,
    flag: league.country.code,
    ...state,
  };
}

/** Score and clock of a match on one of its boards. */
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
