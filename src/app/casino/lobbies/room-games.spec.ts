import { describe, expect, it } from 'vitest';
import type { CasinoGame } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from './lobby';
import { applyChange, copyOfGames, gamesOfRoom } from './room-games';

const entry = (
  gameId: string,
  sortValues: Record<string, string | null> = {},
  sortPreference?: string,
): LobbyCasinoGame => ({
  casinoGame: { gameId, provider: 'FAZI', gameName: gameId } as CasinoGame,
  casinoRooms: Object.entries(sortValues).map(([code, iLobbyCasinoGameSortValue]) => ({
    code,
    iLobbyCasinoGameSortValue,
    sortPreference,
  })),
});
const idsOf = (games: readonly LobbyCasinoGame[]) => games.map(({ casinoGame }) => casinoGame.gameId);

describe('gamesOfRoom', () => {
  it('sorts by position, then by name ignoring case, with games without a position last', () => {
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

  it('sorts by name if a position is a number and another is missing', () => {
    const games = [entry('b', { a: 1 as unknown as string }), entry('a', { a: null })];
    expect(idsOf(gamesOfRoom(games, 'a', {}))).toEqual(['a', 'b']);
  });

  it('shuffles the games if the room is set up that way', () => {
    const games = ['a', 'b', 'c'].map((id) => entry(id, { r: id }, 'rand'));
    const keys = [0.5, 0.9, 0.1];
    expect(idsOf(gamesOfRoom(games, 'r', {}, () => keys.shift()!))).toEqual(['c', 'a', 'b']);
  });

  it('returns the favorites with the same provider for the favorites room', () => {
    const games = ['b', 'a', 'constructor', 'other'].map((id) => entry(id));
    const favorites = { a: 'FAZI', b: 'FAZI', other: 'NS7' };
    expect(idsOf(gamesOfRoom(games, 'myFavoriteGames', favorites))).toEqual(['a', 'b']);
  });
});

it('applyChange removes a favorite, even if it is stored with another provider', () => {
  const game = entry('a').casinoGame;
  expect(applyChange({ a: 'NS7', b: 'NS7' }, { game, isAdded: false })).toEqual({ b: 'NS7' });
  expect(applyChange({ b: 'NS7' }, { game, isAdded: true })).toEqual({ a: 'FAZI', b: 'NS7' });
});

it('copyOfGames does not change the lobby', () => {
  const limits = [{ limitID: 1, limitMin: 1, limitMax: 2 }];
  const game = { ...entry('a').casinoGame, limits };
  const [copy] = copyOfGames({ lobbyCasinoGames: [{ casinoGame: game }] } as unknown as ILobby);
  expect([copy!.casinoGame.limits, game.limits]).toEqual([[], limits]);
  expect(copyOfGames(null)).toEqual([]);
});
