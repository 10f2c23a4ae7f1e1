import type { CasinoGame } from '../games/casino-game';
import type { VudoApi } from '../../core/requests/vudo-api';

/** The game that is to start, and where the user comes from. */
export interface LaunchRequest {
  readonly game: CasinoGame;
  readonly demo: boolean;
  readonly lobbyImplementation: string | null;
  readonly lobbyCode: string | null;
}

/** What a launch reads of the world, at its own moment. */
export interface LaunchSurroundings {
  readonly api: VudoApi;
  /** An instance parameter. */
  valueOf(name: string): string | undefined;
  readonly language: string;
  readonly isMobile: boolean;
  /** Where the game leads back to. */
  readonly pageAddress: string;
  readonly lobbyAddress: string;
}

/** Gives the address of the game; null leads back to the lobby, and a rejection leaves the page without a game. */
export type Launch = (request: LaunchRequest, around: LaunchSurroundings) => Promise<string | null>;
