import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import type { ILobby } from '../lobbies/lobby';
import { LobbyListService } from './lobby-list-service';

const game = (gameId: string, value: string) => ({
  casinoGame: { gameId, provider: 'FAZI', type: { value } },
});
const lobby = { lobbyCasinoGames: [game('a', 'sl'), game('b', 'lg'), game('c', 'vg')] } as unknown as ILobby;

it('finds the games of a lobby by key and by id, and distinguishes their types', () => {
  const lists = TestBed.inject(LobbyListService);
  expect(lists.populateLobbyCasinoGames(null)).toEqual({});
  const { lobbyCasinoGamesMap } = lists.populateLobbyCasinoGames(lobby);
  expect([...lobbyCasinoGamesMap!.keys()]).toEqual(['FAZI-a', 'FAZI-b', 'FAZI-c']);
  expect(lists.getGameById('b', lobby)).toBe(lobby.lobbyCasinoGames![1]);
  expect(lists.getGameById('d', lobby)).toBeNull();
  const games = lobby.lobbyCasinoGames!.map(({ casinoGame }) => casinoGame);
  expect(games.map((game) => lists.isGamesOfTypeForDisplay(game))).toEqual([true, false, false]);
  expect(games.map((game) => lists.isGamesOfTypeLiveForDisplay(game))).toEqual([false, true, false]);
});
