import type { LobbiesInfo } from '../casino/lobbies/lobby';
import type { LobbyRouteMap } from '../casino/lobbies/lobby-route-map';
import { fillRoute } from '../routing/fill-route';
import { type ToolbarNavigationEvent, type ToolbarSlots, paramsOfType } from './toolbar-slot';

type Lobby = LobbiesInfo[string];

/** A lobby of a kind that has no page of its own opens in the common one. */
function lobbyTemplate(lobby: Lobby, routes: LobbyRouteMap): string {
  const { implementationName: kind } = lobby;
  return fillRoute(routes[kind] ?? routes.default, { implName: kind, lobbyCode: lobby.code });
}

/** Only virtual lobbies have rooms in their address. */
export function lobbyRoute(lobby: Lobby, routes: LobbyRouteMap, roomCode?: string | null): string {
  const route = lobbyTemplate(lobby, routes);
  if (lobby.implementationName !== 'virtual') return route;
  return roomCode ? fillRoute(route, { roomCode }) : route.replace('/${roomCode}', '');
}

export function openedLobby(
  lobby: Lobby,
  routes: LobbyRouteMap,
  roomCode?: string | null,
): ToolbarNavigationEvent {
  const state = { lobbyImplementation: lobby.implementationName, lobbyCode: lobby.code };
  return { type: 'forward', route: lobbyRoute(lobby, routes, roomCode), state };
}

/** The lobby's page finds the room in the state of the navigation. */
export function openedRoom(lobby: Lobby, routes: LobbyRouteMap, roomCode: unknown): ToolbarNavigationEvent {
  const state = { lobbyImplementation: lobby.implementationName, lobbyCode: lobby.code, roomCode };
  return { type: 'forward', route: lobbyTemplate(lobby, routes), state };
}

/** The lobby that a toolbar names first, else the first there is; virtual games are no casino. */
export function firstCasinoLobby(slots: ToolbarSlots, lobbies: LobbiesInfo): string | undefined {
  const named = paramsOfType(slots, 'LOBBY').map((params) => String(params['LOBBY_CODE'] ?? ''));
  return (
    named.find((code) => code !== 'virtual' && lobbies[code]) ??
    Object.keys(lobbies).find((code) => lobbies[code]!.implementationName !== 'virtual')
  );
}
