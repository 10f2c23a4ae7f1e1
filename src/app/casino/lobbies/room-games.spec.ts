import { describe, expect, it } from 'vitest';
import type { CasinoGame } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from './lobby';
import { copyOfGames, gamesOfRoom, toggled } from './room-games';

const entry = (
  gameId: string,
  places: Record<string, string | null> = {},
  sortPreference?: string,
): LobbyCasinoGame => ({
  casinoGame: { gameId, provider: 'FAZI', gameName: gameId } as CasinoGame,
  casinoRooms: Object.entries(places).map(([code, iLobbyCasinoGameSortValue]) => ({
    code,
    iLobbyCasinoGameSortValue,
    sortPreference,
  })),
});
const idsOf = (games: readonly LobbyCasinoGame[]) => games.map(({ casinoGame }) => casinoGame.gameId);

describe('the games of a room', () => {
  it('stand by their place, then by name whatever its letters, those without a place last', () => {
    const games = [
      entry('zebra', { a: null }),
      entry('Beta', { a: '2' }),
      entry('alpha', { a: '2', b: '1' }),
      entry('lone', { b: '1' }),
      entry('first', { a: '1' }),
    ];
    expect(idsOf(gamesOfRoom(games, 'a', {}))).toEqual(['first', 'alpha', 'Beta', 'zebra']);
    expect(gamesOfRoom(games, null, {})).toEqual([]);
  });

  it('are shuffled where the room wants it', () => {
    const games = ['a', 'b', 'c'].map((id) => entry(id, { r: id }, 'rand'));
    const keys = [0.5, 0.9, 0.1];
    expect(idsOf(gamesOfRoom(games, 'r', {}, () => keys.shift()!))).toEqual(['c', 'a', 'b']);
  });

  it('are the favourites of the same provider in the room of the user', () => {
    const games = ['b', 'a', 'constructor', 'other'].map((id) => entry(id));
    const favorites = { a: 'FAZI', b: 'FAZI', other: 'NS7' };
    expect(idsOf(gamesOfRoom(games, 'myFavoriteGames', favorites))).toEqual(['a', 'b']);
  });
});

it('a game is taken out of the favourites under whichever provider it stands there', () => {
  const game = entry('a').casinoGame;
  expect(toggled({ a: 'NS7', b: 'NS7' }, game)).toEqual({ b: 'NS7' });
  expect(toggled({ b: 'NS7' }, game)).toEqual({ a: 'FAZI', b: 'NS7' });
});

it("a screen's copy of the games leaves the lobby as it is", () => {
  const limits = [{ limitID: 1, limitMin: 1, limitMax: 2 }];
  const game = { ...entry('a').casinoGame, limits };
  const [copy] = copyOfGames({ lobbyCasinoGames: [{ casinoGame: game }] } as unknown as ILobby);
  expect([copy!.casinoGame.limits, game.limits]).toEqual([[], limits]);
  expect(copyOfGames(null)).toEqual([]);
});
