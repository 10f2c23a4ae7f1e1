/** What the items of toolbars and menus ask of the casino. */
export interface MenuGames {
  isEvenPokerEnabled(): boolean;

  /** A game that cannot be started says nothing. */
  start(gameId: string, provider: string): Promise<void>;
}
