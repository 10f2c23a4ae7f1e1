/**
 * The live offer in the format of the server, with keys of one to four letters, and in that of the application.
 * This file imports nothing, so that the local platform and the benchmarks can use it as well.
 */

export type LiveStatus = 'RUNNING' | 'STOPPED' | 'FINISHED';

/**
 * Any key except the match code and the time may be missing. A match that was removed from the offer has no
 * names.
 */
export interface WireHeader {
  readonly id: number;
  readonly r?: number;
  readonly mc: number;
  readonly h: string;
  readonly a: string;
  readonly lg: string;
  readonly lsv?: number;
  readonly s: string;
  readonly sn: string;
  readonly ssv?: number;
  readonly kot: number | string;
  readonly ls: LiveStatus;
  readonly ss?: string;
  readonly tv?: string;
  readonly liv?: boolean;
  readonly ann?: string;
  readonly ltms?: number;
  readonly lct: number;
  readonly bri?: number;
  readonly sti?: string;
  readonly lmt?: boolean;
  readonly eid?: string;
  readonly inf?: string;
  readonly ba?: boolean;
  readonly mte?: boolean;
  readonly lgi?: string;
  readonly fd?: string;
  readonly lid?: number;
  readonly gr?: string;
  readonly grl?: readonly string[];
  readonly lsh?: string;
  readonly bd?: boolean;
  readonly tvd?: string;
  readonly hbm?: boolean;
  readonly fci?: string;
  readonly spi?: string;
  readonly ifs?: string;
  readonly sis?: string;
  readonly flag?: string;
}

export interface WireResult {
  readonly mi?: number;
  readonly mc: number;
  readonly rt?: string;
  readonly p?: string;
  readonly pst?: number;
  readonly cpm?: number;
  readonly cm?: number;
  readonly rpt?: number;
  readonly hs?: LiveScores;
  readonly as?: LiveScores;
  readonly pp?: string;
  readonly spl?: string;
  readonly lct: number;
  readonly es?: string;
  readonly fg?: string;
  readonly lg?: string;
}

export interface WireBet {
  readonly id: number;
  readonly bc?: number;
  readonly mId?: number;
  readonly mc: number;
  readonly sv?: string;
  readonly st: string;
  readonly d?: boolean;
  readonly lct: number;
  readonly om?: Readonly<Record<string, WireBetOdd>>;
}

export interface WireBetOdd {
  readonly ov: number;
  readonly bpc: number;
}

/** The whole live offer or a part of it. The records come as a list, or as an object with arbitrary keys. */
export interface LiveInitMessage {
  readonly liveSports?: readonly { readonly sport: string; readonly sportSortValue?: number }[];
  readonly liveHeaders?: WireRecords<WireHeader>;
  readonly liveBets?: WireRecords<WireBet>;
  readonly liveResults?: WireRecords<WireResult | null>;
}

export type WireRecords<T> = readonly T[] | Readonly<Record<string, T>>;

export interface LiveDeltaMessage {
  readonly liveHeaders?: readonly WireHeader[];
  readonly liveBets?: readonly WireBet[];
  readonly liveResults?: readonly WireResult[];
}

/** One live match. Every change replaces the record with a new one, so get the latest from the store. */
export interface LiveHeader {
  readonly id: number;
  readonly round?: number;
  readonly matchCode: number;
  readonly home: string;
  readonly away: string;
  readonly leagueName: string;
  readonly leagueSortValue?: number;
  readonly sport: string;
  readonly sportName: string;
  readonly sportSortValue?: number;
  /** In milliseconds, as a number or a numeric string. */
  readonly kickOffTime: number | string;
  readonly liveStatus: LiveStatus;
  /** Contains the codes of the providers that have a video stream of the match. */
  readonly streamSource?: string;
  readonly tvChannelInfo?: string;
  readonly showInLive?: boolean;
  readonly announcement?: string;
  readonly ltmstmp?: number;
  readonly lastChangeTime: number;
  /** Id of the match at the provider of the match trackers and the "BRS" streams. */
  readonly brMatchId?: number;
  readonly imgStreamId?: string;
  /** Whether a match tracker is available. The store determines this itself, whatever was sent. */
  readonly hasLmt?: boolean;
  /** Id of the match at its odds feed. The first two letters are the code of the feed. */
  readonly externalId?: string;
  readonly matchInfo?: string;
  readonly bettingAllowed?: boolean;
  readonly mte?: boolean;
  readonly leagueInfo?: string;
  /** Code of the odds feed, used to look up its status. */
  readonly feed?: string;
  readonly leagueId?: number;
  /** Order, name, id and flag id of the league group, joined by "#". */
  readonly leagueGroupToken?: string;
  readonly leagueGroupTokenList?: readonly string[];
  readonly leagueShort?: string;
  readonly bonusDisabled?: boolean;
  readonly tvDurationToken?: string;
  readonly hideBetMed?: boolean;
  readonly feedConstructId?: string;
  readonly statsPerformId?: string;
  readonly inFrontStreamId?: string;
  readonly sisCompetitionId?: string;
  readonly flagId?: string;
}

/** Scores of one side by kind: "CURRENT_SCORE", "GAME_SCORE", "FIRST_HALF" and so on. */
export type LiveScores = Readonly<Record<string, number | null | undefined>>;

/** Score and clock of one match. Pushed and past results have the same format. */
export interface LiveResult {
  readonly matchLiveId?: number;
  readonly matchCode: number;
  readonly resultType?: string;
  readonly phase?: string;
  readonly phaseStartedTime?: number;
  readonly currentPhaseMinute?: number;
  readonly currentMinute?: number;
  /** Seconds left in the period. */
  readonly remainingPeriodTime?: number;
  readonly homeStat?: LiveScores;
  readonly awayStat?: LiveScores;
  readonly powerPlay?: string;
  readonly servingPlayer?: string;
  readonly lastChangeTime: number;
  readonly esSource?: string;
  readonly firstGoal?: string;
  readonly lastGoal?: string;
}

/** One market of a live match at one line. */
export interface LiveBet {
  readonly id: number;
  readonly liveBetCode?: number;
  readonly matchLiveId?: number;
  readonly matchCode: number;
  readonly specialValue?: string;
  /** "U" is open; "K" and "S" are finished. */
  readonly liveBetStatus: string;
  readonly disabled?: boolean;
  readonly lastChangeTime: number;
  /** By tip type code, in the order of the wire record. */
  readonly odds: ReadonlyMap<string, LiveBetOdd>;
}

export interface LiveBetOdd {
  readonly oddValue: number;
  readonly betPickCode: number;
}

/** Sets every field, even if its key was not sent. */
export function parseHeaderObject(wire: WireHeader): LiveHeader {
  return {
    id: wire.id,
    round: wire.r,
    matchCode: wire.mc,
    home: wire.h,
    away: wire.a,
    leagueName: wire.lg,
    leagueSortValue: wire.lsv,
    sport: wire.s,
    sportName: wire.sn,
    sportSortValue: wire.ssv,
    kickOffTime: wire.kot,
    liveStatus: wire.ls,
    streamSource: wire.ss,
    tvChannelInfo: wire.tv,
    showInLive: wire.liv,
    announcement: wire.ann,
    ltmstmp: wire.ltms,
    lastChangeTime: wire.lct,
    brMatchId: wire.bri,
    imgStreamId: wire.sti,
    hasLmt: wire.lmt,
    externalId: wire.eid,
    matchInfo: wire.inf,
    bettingAllowed: wire.ba,
    mte: wire.mte,
    leagueInfo: wire.lgi,
    feed: wire.fd,
    leagueId: wire.lid,
    leagueGroupToken: wire.gr,
    leagueGroupTokenList: wire.grl,
    leagueShort: wire.lsh,
    bonusDisabled: wire.bd,
    tvDurationToken: wire.tvd,
    hideBetMed: wire.hbm,
    feedConstructId: wire.fci,
    statsPerformId: wire.spi,
    inFrontStreamId: wire.ifs,
    sisCompetitionId: wire.sis,
    flagId: wire.flag,
  };
}

export function parseResultObject(wire: WireResult): LiveResult {
  return {
    matchLiveId: wire.mi,
    matchCode: wire.mc,
    resultType: wire.rt,
    phase: wire.p,
    phaseStartedTime: wire.pst,
    currentPhaseMinute: wire.cpm,
    currentMinute: wire.cm,
    remainingPeriodTime: wire.rpt,
    homeStat: wire.hs,
    awayStat: wire.as,
    powerPlay: wire.pp,
    servingPlayer: wire.spl,
    lastChangeTime: wire.lct,
    esSource: wire.es,
    firstGoal: wire.fg,
    lastGoal: wire.lg,
  };
}

export function parseBetObj(wire: WireBet): LiveBet {
  const odds = new Map<string, LiveBetOdd>();
  for (const tipType in wire.om) odds.set(tipType, parseBetOddDataObject(wire.om[tipType]!));
  return {
    id: wire.id,
    liveBetCode: wire.bc,
    matchLiveId: wire.mId,
    matchCode: wire.mc,
    specialValue: wire.sv,
    liveBetStatus: wire.st,
    disabled: wire.d,
    lastChangeTime: wire.lct,
    odds,
  };
}

export function parseBetOddDataObject(wire: WireBetOdd): LiveBetOdd {
  return { oddValue: wire.ov, betPickCode: wire.bpc };
}
