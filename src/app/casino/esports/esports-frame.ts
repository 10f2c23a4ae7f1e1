import type { EsportMatch, EsportSelection, EsportTicket } from '../../analytics/esport-items';

/** Analytics events that the provider's iframe sends. */
export type EsportsAction =
  | { readonly action: 'bet-accepted'; readonly payload: EsportTicket }
  | { readonly action: 'match-in-view' | 'click-match-detail'; readonly payload: ProviderMatch }
  | {
      readonly action: 'ticket-add-selection' | 'ticket-remove-selection';
      readonly payload: EsportSelection;
    };

/** A match as the provider sends it, with its id in `matchId`. */
export type ProviderMatch = Omit<EsportMatch, 'id'> & { readonly matchId: EsportMatch['id'] };

export type EsportsEvent =
  | { readonly type: 'REQUEST_REFRESH_BALANCE' }
  | { readonly type: 'ROUTE_CHANGE'; readonly route: string }
  | ({ readonly type: 'ANALYTICS' } & EsportsAction);

/** The global object that the provider's script creates. */
export interface EsportsScript {
  buildBifrost(options: {
    readonly token: string | undefined;
    readonly brandToken: string | null | undefined;
    readonly baseUrl: string;
    readonly language: string;
    readonly currency: string;
    readonly customDomain: string;
    /** Selector of the element that the script fills. */
    readonly contentElement: string;
    readonly eventHandler: (event: EsportsEvent) => void;
  }): void;
}
