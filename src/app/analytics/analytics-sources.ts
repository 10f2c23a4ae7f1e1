import type { Observable } from 'rxjs';
import type { DepositMessage } from '../core/user/deposit-message';
import type { AnalyticsMatch, AnalyticsTip } from './ga4-item';

/**
 * A tip that was added to the slip or removed from it. Live tips have their caption and odds in separate fields.
 */
export interface ChangedTip {
  readonly match: AnalyticsMatch;
  readonly isTipAdded: boolean;
  readonly matchIndexFromList: number;
  readonly matchListCategory?: string;
  readonly tipInfo?: {
    readonly name?: string;
    readonly liveBetPickCaption?: string;
    readonly value?: number;
    readonly oddValue?: number;
    readonly specialValue?: string | null;
  };
}

export interface AnalyticsTicketMatch extends AnalyticsMatch {
  getTipTypesAsArray(): readonly (AnalyticsTip & { readonly betPickCode?: number | string })[];
}

export interface AnalyticsTicketSystem {
  getMatchesAsArray(): readonly AnalyticsTicketMatch[];
}

/** The slip that the user is filling in. */
export interface AnalyticsTicket {
  readonly maxOdd: number;
  getSystemsAsArray(): readonly AnalyticsTicketSystem[];
}

/** A copy of the slip from the moment it was paid in. It has the fields of the slip, but not its methods. */
export interface PaidTicket {
  readonly uuid: string;
  readonly payin: number;
  readonly winTaxValue?: { readonly max?: number } | null;
  readonly systems: ReadonlyMap<string, AnalyticsTicketSystem>;
}

export interface GameStart {
  readonly casinoGame: {
    readonly type: { readonly value: string };
    readonly gameId: string | number;
    readonly gameName: string;
    readonly provider: string;
  };
  readonly demo: boolean;
}

/**
 * The data that analytics needs from other parts of the app. The startup code provides it. Sources that are
 * missing are ignored.
 */
export interface AnalyticsSources {
  /** From the user's notifications and from terminals. */
  readonly deposits?: Observable<DepositMessage>;
  readonly bettingLocationClicks?: Observable<string>;
  readonly gameStarts?: Observable<GameStart>;
  readonly changedTips?: Observable<ChangedTip>;
  readonly copiedTickets?: Observable<unknown>;
  readonly paidTickets?: Observable<PaidTicket>;
  /**
   * `toDate` is the end of the current round of express tickets. Until then, the origin of each tip is
   * remembered.
   */
  readonly currentRound?: Observable<{ readonly toDate: number }>;
  currentTicket?(): AnalyticsTicket;
  hasLiveResults?(matchCode: string): boolean;
  /** The first odds of each live bet of the match, in the order of the bets. */
  firstLiveOdds?(matchCode: string): Iterable<{ readonly tipType: string; readonly value: number }>;
}
