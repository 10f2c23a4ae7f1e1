/** The odd of one outcome at one line of a market. */
export interface PrematchOdd {
  /** "U" is open for betting, anything else closed. */
  readonly s: string;
  readonly ov: number;
  /** The outcome's code in the catalogue. */
  readonly bpc: number;
  /** The code of the market on the ticket. */
  readonly bc: number;
}

/**
 * Tip type code → line → odd. A line is "NULL" if the market has none, a plain value, or specifiers such as
 * "from=1,to=15".
 */
export type BetMap = Readonly<Record<string, Readonly<Record<string, PrematchOdd>>>>;

/** A match of the pre-match offer, as the platform sends it. */
export interface EsMatch {
  /** Identifies the match in the favourites and when a single match is requested. */
  readonly id: number;
  /** Identifies the match on tickets. */
  readonly matchCode: number;
  readonly round?: number;
  readonly sport: string;
  /** A sort key and the sport's code, joined by "#". */
  readonly sportToken?: string | null;
  readonly home: string;
  readonly away: string;
  /** Milliseconds since the epoch. */
  readonly kickOffTime: number;

  readonly leagueId: number;
  readonly leagueName: string;
  readonly leagueShort?: string | null;
  readonly leagueGroupId?: number | null;
  /** Text by which leagues are sorted. */
  readonly leagueToken?: string | null;
  readonly leagueType?: string | null;
  readonly leagueCategory?: string | null;
  readonly leagueRiskLevel?: number | null;
  readonly ticketPrintType?: number | null;

  readonly betMap?: BetMap | null;
  /** Used instead of `betMap`: tip type code → odd. */
  readonly odds?: Readonly<Record<string, number>> | null;
  /** Used instead of the lines in `betMap`: handicaps and totals by name. */
  readonly params?: Readonly<Record<string, string | number>> | null;
  readonly oddsCount?: number | null;

  /** Minimum number of matches on a ticket that contains this one, as text. */
  readonly conditions?: string | null;
  readonly bonusDisabled?: boolean | null;
  readonly hasBonusTip?: boolean | null;
  readonly matchInfo?: string | null;
  /** Code of the feed that the odds come from. */
  readonly feed?: string | null;
  /** Id of the match at the provider of statistics and match trackers. */
  readonly brMatchId?: number | null;
  readonly status?: number | null;
  readonly showInLive?: boolean;
}

export interface MatchList {
  readonly esMatches?: EsMatch[] | null;
}
