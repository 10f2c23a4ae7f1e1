import type { VudoApi } from '../../core/requests/vudo-api';
import type { ParameterUtils } from '../../core/settings/parameter-utils';
import type { ApplicationType } from '../../core/settings/view-type';
import type { IUserInfo } from '../../core/user/user-info';
import type { ScriptLoaderService } from '../../third-party/script-loader-service';
import type { CasinoGame } from '../games/casino-game';

/** The game to start, and the lobby from which it was opened. */
export interface LaunchRequest {
  readonly game: CasinoGame;
  readonly demo: boolean;
  readonly lobbyImplementation: string | null;
  readonly lobbyCode: string | null;
  /** Returns `false` once the user has left the game. */
  readonly isStillOpen: () => boolean;
}

/** What the launch functions need from the client, read when the game starts. */
export interface LaunchContext {
  readonly api: VudoApi;
  readonly parameters: ParameterUtils;
  readonly scripts: ScriptLoaderService;
  readonly application: ApplicationType | null;
  /** Whether the client runs as an app, and whether on a phone or tablet, in either view. */
  readonly isNative: boolean;
  readonly isMobileDevice: boolean;
  readonly language: string;
  /** The platform's name of the currency, such as "din". `convertCurrency` returns its code. */
  readonly currency: string;
  /** The session, by which providers identify the user, and the user's record. Both are `null` for a guest. */
  readonly token: string | null;
  readonly user: IUserInfo | null;
  /** Pages to which a game can return: its own page, and the page from which it was opened. */
  readonly pageAddress: string;
  readonly lobbyUrl: string;
  /** The page of the game's lobby, on this site and on the site that the native app belongs to. */
  readonly lobbyRouteAddress: string;
  readonly siteLobbyAddress: string;
  /** The base address of the client, and the host name of the platform. */
  readonly baseAddress: string;
  readonly platformHost: string;
  /** The page for deposits. */
  readonly cashierAddress: string;
  /** Shows the text with this key. Only for the few launches that report their failure themselves. */
  readonly showAlert: (message: 'global.error') => void;
}

/** A game without an address. The provider's script draws it into the page and removes it again. */
export interface GameWidget {
  start(): Promise<void>;
  clear(): void;
}

/**
 * Returns what the game page shows: an address for its iframe, or a widget. `null` returns to the lobby. A
 * rejection shows an error message first.
 */
export type Launch = (request: LaunchRequest, context: LaunchContext) => Promise<string | GameWidget | null>;
