export const TipChange = { TIP_ADDED: 0, TIP_REMOVED: 1 } as const;
export type TipChange = (typeof TipChange)[keyof typeof TipChange];

/** A tip that came onto the slip or left it; null in its place stands for a new slip. */
export interface TipChangeEvent {
  /** The tip type of a pre-match tip, the live pick of a live one. */
  readonly tipTypeId: number;
  readonly matchCode: number;
  readonly change: TipChange;
  /** On copies of a played ticket: whether its matches are chosen for a new system. */
  readonly checkFixInSystem?: boolean;
}

/** Where in a list the odd stood that was tapped. */
export interface TipListPosition {
  /** Left out where the odd stood in no list. */
  readonly matchListCategory?: string;
  readonly matchIndexFromList: number;
}

/** The same change as the analytics follow it: with what was tapped, as it was handed over. */
export interface ChangedTipInfo {
  readonly match: object;
  readonly isTipAdded: boolean;
  readonly matchIndexFromList: number;
  readonly matchListCategory?: string;
  readonly tipInfo?: object;
}

export const TicketKind = { SINGLE: 'single', COMBO: 'combo', SYSTEM: 'system' } as const;
export type TicketKind = (typeof TicketKind)[keyof typeof TicketKind];

/** What the analytics hear of a ticket that was paid in. */
export interface TicketAnalyticsEvent {
  readonly ticketType: TicketKind;
  readonly finalCalculatedBet?: number;
  readonly numberOfGames: number;
  readonly weightedTicketPayment: number;
  readonly weightedTicketWinAmount: number;
  readonly uniqueTicketId?: string;
}

/** What a flow of tickets wants on the screen while it waits. */
export type LoadingRequest = { readonly status: true; readonly message: string } | { readonly status: false };

export interface MenuCommand {
  readonly menuId: 'ticketMenu';
  readonly type: 'close' | 'toggle';
}

/** "bank-payin" opens the payments, wherever they are. */
export interface NavigationCommand {
  readonly route: string;
  readonly type: 'forward' | 'bank-payin';
}
