/** Functions of the casino that toolbars and menus need. */
export interface MenuGames {
  isEvenPokerEnabled(): boolean;

  /** Fails silently if the game can't be started. */
  start(gameId: string, provider: string): Promise<void>;
}
