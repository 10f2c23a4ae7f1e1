import type { LobbiesInfo } from '../casino/lobbies/lobby';
import type { LobbyRouteMap } from '../casino/lobbies/lobby-route-map';
import { fillRoute } from '../routing/fill-route';
import { type ToolbarNavigationEvent, type ToolbarSlots, paramsOfType } from './toolbar-slot';

type Lobby = LobbiesInfo[string];

/** Lobbies of a kind that has no page of its own use the common page. */
function lobbyTemplate(lobby: Lobby, routes: LobbyRouteMap): string {
  const { implementationName: kind } = lobby;
  return fillRoute(routes[kind] ?? routes.default, { implName: kind, lobbyCode: lobby.code });
}

/** Returns the address of a lobby. Only virtual lobbies have the room in their address. */
export function lobbyRoute(lobby: Lobby, routes: LobbyRouteMap, roomCode?: string | null): string {
  const route = lobbyTemplate(lobby, routes);
  if (lobby.implementationName !== 'virtual') return route;
  return roomCode ? fillRoute(route, { roomCode }) : route.replace('/${roomCode}', '');
}

export function lobbyNavigationEvent(
  lobby: Lobby,
  routes: LobbyRouteMap,
  roomCode?: string | null,
): ToolbarNavigationEvent {
  const state = { lobbyImplementation: lobby.implementationName, lobbyCode: lobby.code };
  return { type: 'forward', route: lobbyRoute(lobby, routes, roomCode), state };
}

/** Opens a lobby at a room. The lobby's page reads the room from the navigation state. */
export function roomNavigationEvent(
  lobby: Lobby,
  routes: LobbyRouteMap,
  roomCode: unknown,
): ToolbarNavigationEvent {
  const state = { lobbyImplementation: lobby.implementationName, lobbyCode: lobby.code, roomCode };
  return { type: 'forward', route: lobbyTemplate(lobby, routes), state };
}

/**
 * Returns the first lobby that the toolbar names, or else the first available one. Virtual games don't count as
 * casino.
 */
export function firstCasinoLobby(slots: ToolbarSlots, lobbies: LobbiesInfo): string | undefined {
  const named = paramsOfType(slots, 'LOBBY').map((params) => String(params['LOBBY_CODE'] ?? ''));
  return (
    named.find((code) => code !== 'virtual' && lobbies[code]) ??
    Object.keys(lobbies).find((code) => lobbies[code]!.implementationName !== 'virtual')
  );
}
