import type { EsportMatch, EsportSelection, EsportTicket } from '../../analytics/esport-items';

/** What the provider's frame tells of the player's ways in it. */
export type EsportsAction =
  | { readonly action: 'bet-accepted'; readonly payload: EsportTicket }
  | { readonly action: 'match-in-view' | 'click-match-detail'; readonly payload: ShownMatch }
  | {
      readonly action: 'ticket-add-selection' | 'ticket-remove-selection';
      readonly payload: EsportSelection;
    };

/** The provider's own name for its id. */
export type ShownMatch = Omit<EsportMatch, 'id'> & { readonly matchId: EsportMatch['id'] };

export type EsportsEvent =
  | { readonly type: 'REQUEST_REFRESH_BALANCE' }
  | { readonly type: 'ROUTE_CHANGE'; readonly route: string }
  | ({ readonly type: 'ANALYTICS' } & EsportsAction);

/** The object that the provider's script leaves in the page. */
export interface EsportsScript {
  buildBifrost(options: {
    readonly token: string | undefined;
    readonly brandToken: string | null | undefined;
    readonly baseUrl: string;
    readonly language: string;
    readonly currency: string;
    readonly customDomain: string;
    /** A selector of the element that the script fills. */
    readonly contentElement: string;
    readonly eventHandler: (event: EsportsEvent) => void;
  }): void;
}
