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

/** Tip type code → line → odd. A line is "NULL" for none, a plain value, or pairs as "from=1,to=15". */
export type BetMap = Readonly<Record<string, Readonly<Record<string, PrematchOdd>>>>;

/** A match of the pre-match offer, handed on as the platform sends it. */
export interface EsMatch {
  /** The key of favourites and of the request for one match. */
  readonly id: number;
  /** The key of the match on the ticket. */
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
  /** The text by which leagues sort. */
  readonly leagueToken?: string | null;
  readonly leagueType?: string | null;
  readonly leagueCategory?: string | null;
  readonly leagueRiskLevel?: number | null;
  readonly ticketPrintType?: number | null;

  readonly betMap?: BetMap | null;
  /** In place of `betMap`: tip type code → odd. */
  readonly odds?: Readonly<Record<string, number>> | null;
  /** In place of the lines of `betMap`: handicaps and totals by name. */
  readonly params?: Readonly<Record<string, string | number>> | null;
  readonly oddsCount?: number | null;

  /** How many matches a ticket with this one must hold, as text. */
  readonly conditions?: string | null;
  readonly bonusDisabled?: boolean | null;
  readonly hasBonusTip?: boolean | null;
  readonly matchInfo?: string | null;
  /** The code of the feed that the odds come from. */
  readonly feed?: string | null;
  /** The match at the provider of statistics and trackers. */
  readonly brMatchId?: number | null;
  readonly status?: number | null;
  readonly showInLive?: boolean;
}

export interface MatchList {
  readonly esMatches?: EsMatch[] | null;
}
