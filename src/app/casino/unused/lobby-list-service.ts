import { Service } from '@angular/core';
import type { CasinoGame } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from '../lobbies/lobby';
import { copyOfGames, entryKey } from '../lobbies/room-games';

type GamesByKey = ReadonlyMap<string, LobbyCasinoGame>;

const LIVE = ['lg', 'pl'];
const NOT_CASINO = [...LIVE, 'vg', 'vgs'];

/** Finds the games of a lobby by their key, and distinguishes their types. */
@Service()
export class LobbyListService {
  populateLobbyCasinoGames(lobby: ILobby | null | undefined): {
    readonly lobbyCasinoGames?: readonly LobbyCasinoGame[];
    readonly lobbyCasinoGamesMap?: GamesByKey;
  } {
    if (!lobby) return {};
    const lobbyCasinoGames = copyOfGames(lobby);
    return { lobbyCasinoGames, lobbyCasinoGamesMap: this.createLobbyCasinoGamesMap(lobbyCasinoGames) };
  }

  createLobbyCasinoGamesMap(games: readonly LobbyCasinoGame[]): GamesByKey {
    return new Map(games.map((entry) => [entryKey(entry), entry]));
  }

  getGameById(gameId: string, lobby: ILobby | null | undefined): LobbyCasinoGame | null {
    return lobby?.lobbyCasinoGames?.find(({ casinoGame }) => casinoGame.gameId === gameId) ?? null;
  }

  isGamesOfTypeForDisplay({ type }: CasinoGame): boolean {
    return !NOT_CASINO.includes(type?.value);
  }

  isGamesOfTypeLiveForDisplay({ type }: CasinoGame): boolean {
    return LIVE.includes(type?.value);
  }
}
