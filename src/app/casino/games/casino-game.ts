/** A game as the platform sends it; unique only by its id and provider together. */
export interface CasinoGame {
  /** The provider's code of the game. */
  readonly gameId: string;
  /** The platform's own id, which page addresses carry. */
  readonly gid: number;
  readonly provider: string;
  readonly gameName: string;
  /** "vg" and "vgs" virtual games, "lg" and "pl" live ones, anything else the casino. */
  readonly type: { readonly value: string; readonly desc?: string };
  readonly demoAvailable?: boolean;
  readonly usedInJackpot?: boolean;
  readonly externalGameID?: string | null;
  readonly gameProducer?: string | null;
  readonly newGame?: boolean;
  readonly inTournament?: boolean;
  readonly hasCashback?: boolean;
  /** Much played; the user's own favourites are another matter. */
  readonly favorite?: boolean;
  readonly limits?: readonly VivoTableLimit[];
  /** The table limit that the user has chosen. */
  readonly selectedLimitId?: VivoTableLimit['limitID'];
}

/** What may be staked at a live table. */
export interface VivoTableLimit {
  readonly limitID: string | number;
  readonly limitName?: string;
  readonly limitMin: string | number;
  readonly limitMax: string | number;
  readonly dealerName?: string;
}

export interface OpenGameRequest {
  readonly casinoGame: CasinoGame;
  readonly demo: boolean;
}

/** The provider code by game id. */
export type FavoriteCasinoGames = Readonly<Record<string, string>>;
