import type { CasinoGame, FavoriteCasinoGames } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from './lobby';

/** The user's favourites stand as a room of their own in every lobby. */
export const MY_FAVORITE_GAMES = 'myFavoriteGames';

/** After all games that have a place in their room. */
const NO_PLACE = 'ZZZZZZZZ';

/** A game's id is good for one provider only. */
export const gameKey = ({ gameId, provider }: CasinoGame) => `${provider}-${gameId}`;
export const entryKey = ({ casinoGame }: LobbyCasinoGame) => gameKey(casinoGame);

export function isFavoriteGame(favorites: FavoriteCasinoGames, gameId: string, provider: string): boolean {
  return Object.hasOwn(favorites, gameId) && favorites[gameId] === provider;
}

/** Takes a game out, whoever's it is there, or adds it. */
export function toggled(
  favorites: FavoriteCasinoGames,
  { gameId, provider }: CasinoGame,
): FavoriteCasinoGames {
  const { [gameId]: held, ...others } = favorites;
  return held === undefined ? { ...favorites, [gameId]: provider } : others;
}

/** By their place in the room, then by name. */
export function casinoGameSorter(one: LobbyCasinoGame, other: LobbyCasinoGame): number {
  return (
    compare(one.sortValue ?? NO_PLACE, other.sortValue ?? NO_PLACE) ||
    compare(one.casinoGame.gameName?.toUpperCase() ?? '', other.casinoGame.gameName?.toUpperCase() ?? '')
  );
}

/** What stands in a room, in its order; a room may want a new one every time. */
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
  const placed = games.flatMap((game) => {
    const place = game.casinoRooms?.findLast(({ code }) => code === roomCode);
    return place ? [{ game: { ...game, sortValue: place.iLobbyCasinoGameSortValue }, place }] : [];
  });
  if (placed[0]?.place.sortPreference !== 'rand')
    return placed.map(({ game }) => game).sort(casinoGameSorter);
  return placed
    .map(({ game }) => ({ game, key: random() }))
    .sort((one, other) => one.key - other.key)
    .map(({ game }) => game);
}

/** A lobby's games for one screen, which may write their table limits. */
export function copyOfGames(lobby: ILobby | null | undefined): LobbyCasinoGame[] {
  return (lobby?.lobbyCasinoGames ?? []).map((entry) => ({
    ...entry,
    casinoGame: { ...entry.casinoGame, limits: [] },
  }));
}

const compare = <T extends string | number>(one: T, other: T) => (one < other ? -1 : one > other ? 1 : 0);
