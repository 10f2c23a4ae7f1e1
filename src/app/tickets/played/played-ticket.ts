/**
 * A ticket that was paid in, as the platform returns it. Any field can be missing, which means the same as
 * `null`.
 */
export interface ITicket {
  readonly uuid?: string | null;
  readonly code?: string | null;
  /** `null` in the response to a ticket check means that there is no such ticket. */
  readonly creationDate?: number | null;
  /** Number of the offer in which the ticket was played. */
  readonly round?: number | null;
  readonly bookCode?: string | number | null;
  /** 0 open, 1 won. */
  readonly status?: number | null;
  readonly ticketStatus?: number | null;
  /** Status for the display, from 0 to 6. */
  readonly pTicketStatusSort?: number | null;
  /** "VUDO": ordinary ticket, "JBET": live ticket, "VBET": ticket of a virtual game. */
  readonly ticketType?: string | null;
  readonly ticketSubtype?: string | null;
  readonly freeBet?: boolean | null;
  readonly betBuilder?: boolean | null;

  readonly payIn?: number | null;
  readonly numOfCombinations?: number | null;
  readonly minTotalOdd?: number | null;
  readonly maxTotalOdd?: number | null;
  readonly hitOdd?: number | null;
  readonly possibleWin?: number | null;
  readonly minTotalWin?: number | null;
  readonly maxTotalWin?: number | null;
  readonly minTotalBonus?: number | null;
  readonly maxTotalBonus?: number | null;
  readonly bonus?: number | null;
  readonly win?: number | null;
  /** 1 if the bonus is paid as a free bet. */
  readonly bonusToFreebet?: number | null;
  readonly maxTotalWinTax?: number | null;
  readonly payoutTax?: number | null;
  readonly winTax?: number | null;
  readonly payinBonus?: number | null;
  readonly contestCode?: string | null;
  readonly winExtraType?: string | null;

  readonly prepayment?: boolean | null;
  readonly prepaymentAllowed?: boolean | null;
  readonly proposedCashout?: number | null;
  readonly prepaymentToken?: string | null;

  /** The next four fields are set on a ticket that an operator has changed. */
  readonly authStatusType?: number | null;
  readonly authTicketStatus?: number | null;
  readonly approvedByIUser?: boolean | null;
  readonly authorizationChangeValidDueDate?: number | null;

  readonly ticketStatusSystem?: readonly ITicketSystem[] | null;
}

export interface ITicketSystem {
  readonly caption?: string | null;
  readonly hits?: readonly number[] | null;
  readonly ticketStatusMatch?: readonly ITicketMatch[] | null;
}

export interface ITicketMatch {
  readonly code: number;
  readonly id?: number | null;
  readonly home?: string | null;
  readonly away?: string | null;
  readonly sport?: string | null;
  readonly kickOffTime?: number | null;
  readonly leagueId?: number | null;
  readonly leagueName?: string | null;
  readonly leagueShort?: string | null;
  readonly leagueCategory?: string | null;
  readonly leagueRiskLevel?: number | null;
  readonly feed?: string | null;
  readonly bonusDisabled?: boolean | null;
  readonly hasBonusTip?: boolean | null;
  readonly ticketPrintType?: number | null;
  /** 0 and 6: not started, 1 and 7: running, 2: finished, 3 to 5: ended in another way. */
  readonly status?: number | null;
  readonly results?: string | null;
  readonly matchResults?: ITicketMatchResults | null;
  /** On a changed ticket: the operator has removed the match. */
  readonly deleted?: boolean | null;
  readonly ticketStatusTipType?: readonly ITicketTip[] | null;
}

export interface ITicketScore {
  readonly h?: number | null;
  readonly a?: number | null;
}

export interface ITicketMatchResults {
  /** "LIVE" while the match is running, otherwise a status that has its own text. */
  readonly status?: string | null;
  readonly phase?: string | null;
  readonly currentScore?: ITicketScore | null;
  readonly halfTime?: ITicketScore | null;
  readonly rResult?: {
    readonly scoreList?:
      readonly { readonly scoreType?: string | null; readonly ih?: string | null }[] | null;
  } | null;
}

export interface ITicketTip {
  /** For a live tip, the live bet pick code. */
  readonly code?: number | null;
  readonly live?: boolean | null;
  readonly liveTypeCode?: number | null;
  readonly tipTypeCode?: number | null;
  readonly liveBetCode?: number | null;
  readonly betPickGroupId?: number | null;
  readonly caption?: string | null;
  readonly groupName?: string | null;
  readonly special?: string | null;
  readonly specialDisplay?: string | null;
  readonly specialBetValueType?: readonly string[] | null;
  /** Separated by ",". */
  readonly scoreTypes?: string | null;
  readonly odd?: number | null;
  /** 1 won, 0 undecided, 2 cancelled, -1 lost. */
  readonly status?: number | null;
}
