import type { CasinoGame, FavoriteCasinoGames } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from './lobby';

/** Code of the room with the user's favorites, which every lobby has. */
export const MY_FAVORITE_GAMES = 'myFavoriteGames';

/** Sorts after all games that have a position in their room. */
const LAST_SORT_VALUE = 'ZZZZZZZZ';

/** Game ids are unique only within a provider. */
export const gameKey = ({ gameId, provider }: CasinoGame) => `${provider}-${gameId}`;
export const entryKey = ({ casinoGame }: LobbyCasinoGame) => gameKey(casinoGame);

export function isFavoriteGame(favorites: FavoriteCasinoGames, gameId: string, provider: string): boolean {
  return Object.hasOwn(favorites, gameId) && favorites[gameId] === provider;
}

/** A change that the user has made. `isAdded` is fixed, because the list may also change in another tab. */
export interface FavoriteChange {
  readonly game: CasinoGame;
  readonly isAdded: boolean;
}

/** Returns the list after a change. Removes a game even if it is stored with another provider. */
export function applyChange(
  favorites: FavoriteCasinoGames,
  { game: { gameId, provider }, isAdded }: FavoriteChange,
): FavoriteCasinoGames {
  const { [gameId]: _, ...others } = favorites;
  return isAdded ? { ...others, [gameId]: provider } : others;
}

/** Compares games by their position in the room, then by name. */
export function casinoGameSorter(one: LobbyCasinoGame, other: LobbyCasinoGame): number {
  return (
    compare(one.sortValue ?? LAST_SORT_VALUE, other.sortValue ?? LAST_SORT_VALUE) ||
    compare(one.casinoGame.gameName?.toUpperCase() ?? '', other.casinoGame.gameName?.toUpperCase() ?? '')
  );
}

/** Returns the games of a room in their order. Some rooms are shuffled every time. */
export function gamesOfRoom(
  games: readonly LobbyCasinoGame[],
  roomCode: string | null | undefined,
  favorites: FavoriteCasinoGames,
  random = Math.random,
): LobbyCasinoGame[] {
  if (roomCode === MY_FAVORITE_GAMES) {
    return games
      .filter(({ casinoGame }) => isFavoriteGame(favorites, casinoGame.gameId, casinoGame.provider))
      .toSorted(casinoGameSorter);
  }
  const roomOf = (game: LobbyCasinoGame) => game.casinoRooms?.findLast(({ code }) => code === roomCode);
  const found = games
    .filter(roomOf)
    .map((game) => ({ ...game, sortValue: roomOf(game)?.iLobbyCasinoGameSortValue }));
  const [first] = found;
  const isShuffled = first && roomOf(first)?.sortPreference === 'rand';
  return isShuffled ? shuffle(found, random) : found.sort(casinoGameSorter);
}

function shuffle(games: readonly LobbyCasinoGame[], random: () => number): LobbyCasinoGame[] {
  const keys = new Map(games.map((game) => [game, random()]));
  return games.toSorted((one, other) => keys.get(one)! - keys.get(other)!);
}

/** Copies the games of a lobby for one screen, which may set their table limits. */
export function copyOfGames(lobby: ILobby | null | undefined): LobbyCasinoGame[] {
  return (lobby?.lobbyCasinoGames ?? []).map((entry) => ({
    ...entry,
    casinoGame: { ...entry.casinoGame, limits: [] },
  }));
}

function compare(one: string, other: string): number {
  if (one < other) return -1;
  return one > other ? 1 : 0;
}
