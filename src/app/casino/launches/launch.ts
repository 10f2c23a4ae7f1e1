import type { VudoApi } from '../../core/requests/vudo-api';
import type { ParameterUtils } from '../../core/settings/parameter-utils';
import type { ApplicationType } from '../../core/settings/view-type';
import type { IUserInfo } from '../../core/user/user-info';
import type { ScriptLoaderService } from '../../outside/script-loader-service';
import type { CasinoGame } from '../games/casino-game';

/** The game that is to start, and the lobby that it was opened in. */
export interface LaunchRequest {
  readonly game: CasinoGame;
  readonly demo: boolean;
  readonly lobbyImplementation: string | null;
  readonly lobbyCode: string | null;
  /** Whether the player still waits for it. */
  readonly isWanted: () => boolean;
}

/** What launches read of the client, each at its own moment. */
export interface LaunchSurroundings {
  readonly api: VudoApi;
  readonly parameters: ParameterUtils;
  readonly scripts: ScriptLoaderService;
  readonly application: ApplicationType | null;
  /** Inside the app; and on a phone or tablet, whatever the view. */
  readonly isNative: boolean;
  readonly isMobileDevice: boolean;
  readonly language: string;
  /** As the platform writes it; `convertCurrency` gives its code. */
  readonly currency: string;
  /** The user's session, by which a provider knows him, and his record; null for a guest. */
  readonly token: string | null;
  readonly user: IUserInfo | null;
  /** Where a game may lead to: its own page, and the page that it was opened from. */
  readonly pageAddress: string;
  readonly lobbyUrl: string;
  /** The page of its lobby, and the same on the site that the native app belongs to. */
  readonly lobbyRouteAddress: string;
  readonly siteLobbyAddress: string;
  /** Where the client stands, and the host of its platform. */
  readonly baseAddress: string;
  readonly platformHost: string;
  /** Where a player pays in. */
  readonly cashierAddress: string;
  /** For the few launches that say why they failed: a text key. */
  readonly showAlert: (message: 'global.error') => void;
}

/** A game without an address: its provider's script draws it into the page, and clears it away again. */
export interface GameWidget {
  start(): Promise<void>;
  clear(): void;
}

/**
 * Gives what the game page shows: an address for its frame, or a widget. Null leads back to the lobby, and a
 * rejection leaves the page without a game.
 */
export type Launch = (
  request: LaunchRequest,
  around: LaunchSurroundings,
) => Promise<string | GameWidget | null>;
