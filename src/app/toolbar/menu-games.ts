/** What the items of toolbars and menus ask of the casino. */
export abstract class MenuGames {
  abstract isEvenPokerEnabled(): boolean;

  /** A game that cannot be started says nothing. */
  abstract start(gameId: string, provider: string): Promise<void>;
}
