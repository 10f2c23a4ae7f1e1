export const TipChange = { TIP_ADDED: 0, TIP_REMOVED: 1 } as const;
export type TipChange = (typeof TipChange)[keyof typeof TipChange];

/** A tip that was added to the slip or removed from it. `null` instead of an event means a new slip. */
export interface TipChangeEvent {
  /** The tip type of a pre-match tip, or the live bet pick code of a live tip. */
  readonly tipTypeId: number;
  readonly matchCode: number;
  readonly change: TipChange;
  /** Only if a played ticket was copied: whether its matches are preselected for a new system. */
  readonly checkFixInSystem?: boolean;
}

/** Position of the tapped odd in a list. */
export interface TipListPosition {
  /** Missing if the odd was not in a list. */
  readonly matchListCategory?: string;
  readonly matchIndexFromList: number;
}

/** The same change for analytics, with the match and the tip as they were passed in. */
export interface ChangedTipInfo {
  readonly match: object;
  readonly isTipAdded: boolean;
  readonly matchIndexFromList: number;
  readonly matchListCategory?: string;
  readonly tipInfo?: object;
}

export const TicketKind = { SINGLE: 'single', COMBO: 'combo', SYSTEM: 'system' } as const;
export type TicketKind = (typeof TicketKind)[keyof typeof TicketKind];

/** Analytics data of a ticket that was paid in. */
export interface TicketAnalyticsEvent {
  readonly ticketType: TicketKind;
  readonly finalCalculatedBet?: number;
  readonly numberOfGames: number;
  readonly weightedTicketPayment: number;
  readonly weightedTicketWinAmount: number;
  readonly uniqueTicketId?: string;
}

/** Shows or hides the loading overlay while a ticket is processed. */
export type LoadingRequest = { readonly status: true; readonly message: string } | { readonly status: false };

export interface MenuCommand {
  readonly menuId: 'ticketMenu';
  readonly type: 'close' | 'toggle';
}

/** "bank-payin" opens the payments page, whatever `route` says. */
export interface NavigationCommand {
  readonly route: string;
  readonly type: 'forward' | 'bank-payin';
}
