import { fillRoute } from '../../routing/fill-route';
import type { LobbyImplementation } from './lobby';

/** Addresses of the lobbies by their implementation. An empty string marks one without a page. */
export interface LobbyRouteMap {
  readonly classic: string;
  readonly live: string;
  readonly unified: string;
  readonly virtual: string;
  readonly universal?: string;
  readonly virtualSoon: string;
  readonly home: string;
  /** For all other implementations. */
  readonly default: string;
}

/**
 * Returns the address of a lobby. If its implementation has no address, returns the default one, and without a
 * lobby the home page of the casino.
 */
export function generateLobbyRoute(
  routes: LobbyRouteMap,
  implementationName: string | null | undefined,
  lobbyCode: string | null | undefined,
): string {
  const own = ['classic', 'live', 'unified', 'universal', 'virtual'].includes(implementationName ?? '')
    ? routes[implementationName as LobbyImplementation]
    : undefined;
  const template = own ?? (lobbyCode ? routes.default : routes.home);
  return fillRoute(template, { implName: implementationName ?? '', lobbyCode: lobbyCode ?? '' });
}
