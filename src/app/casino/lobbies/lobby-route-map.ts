/** Where the lobbies open, by their kind; the empty text marks a kind without a page. */
export interface LobbyRouteMap {
  readonly classic: string;
  readonly live: string;
  readonly unified: string;
  readonly virtual: string;
  readonly universal?: string;
  readonly virtualSoon: string;
  readonly home: string;
  /** For every kind that is not named here. */
  readonly default: string;
}
