import { fillRoute } from '../../routing/fill-route';
import type { LobbyImplementation } from './lobby';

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

/** The page of a lobby; without one of its kind that of all, and without a lobby the home of the casino. */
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
