/** A game as the platform sends it. Only `gameId` and `provider` together are unique. */
export interface CasinoGame {
  /** The provider's code of the game. */
  readonly gameId: string;
  /** The platform's own id, which is used in page addresses. */
  readonly gid: number;
  readonly provider: string;
  readonly gameName: string;
  /** "vg" and "vgs" are virtual games, "lg" and "pl" live games, anything else casino games. */
  readonly type: { readonly value: string; readonly desc?: string };
  readonly demoAvailable?: boolean;
  readonly usedInJackpot?: boolean;
  readonly externalGameID?: string | null;
  readonly gameProducer?: string | null;
  readonly newGame?: boolean;
  readonly inTournament?: boolean;
  readonly hasCashback?: boolean;
  /** Marks a popular game. The user's own favorites are stored separately. */
  readonly favorite?: boolean;
  readonly limits?: readonly VivoTableLimit[];
  readonly selectedLimitId?: VivoTableLimit['limitID'];
}

/** Stake limits of a live table. */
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

/** Provider codes by game id. */
export type FavoriteCasinoGames = Readonly<Record<string, string>>;
