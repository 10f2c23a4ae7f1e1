import type { Observable } from 'rxjs';
import type { DepositMessage } from '../core/user/deposit-message';
import type { AnalyticsMatch, AnalyticsTip } from './ga4-item';

/** A tip put on the slip or taken off it; a live tip has its caption and odd under names of their own. */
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

/** The slip that the user is filling. */
export interface AnalyticsTicket {
  readonly maxOdd: number;
  getSystemsAsArray(): readonly AnalyticsTicketSystem[];
}

/** A plain copy of the slip at the moment it was paid in: its fields, not its operations. */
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
 * What the analytics follow in the subjects above core; the start-up hands it over. A source that is
 * missing is not followed.
 */
export interface AnalyticsSources {
  /** From the user's notifications and from terminals. */
  readonly deposits?: Observable<DepositMessage>;
  readonly bettingLocationClicks?: Observable<string>;
  readonly gameStarts?: Observable<GameStart>;
  readonly changedTips?: Observable<ChangedTip>;
  readonly copiedTickets?: Observable<unknown>;
  readonly paidTickets?: Observable<PaidTicket>;
  /** Its `toDate` ends the current period of express tickets, and with it what is remembered of a tip. */
  readonly currentRound?: Observable<{ readonly toDate: number }>;
  currentTicket?(): AnalyticsTicket;
  hasLiveResults?(matchCode: string): boolean;
  /** The first odd of each live bet of the match, in their order. */
  firstLiveOdds?(matchCode: string): Iterable<{ readonly tipType: string; readonly value: number }>;
}
