import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame } from '../games/casino-game';
import { VivoTables } from '../live-tables/vivo-tables';
import type { LobbyCasinoGame } from '../lobbies/lobby';
import { GameAvailabilityService } from './game-availability-service';
import { SlotegratorService } from './slotegrator-service';

const game = (provider: string, gameId: string, gid = 0) =>
  ({ provider, gameId, gid, gameName: gameId }) as CasinoGame;

function availability({ isUser = true, demos = '', slots = {}, tables = [] as readonly string[] }) {
  const open = new Map(tables.map((tableId) => [tableId, { tableId, limitID: 1 }]));
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthStateService, useValue: { isAuthenticated: () => isUser } },
      { provide: ParameterUtils, useValue: { getIcParameterValue: () => demos } },
      { provide: SlotegratorService, useValue: { getSlotegratorGames: async () => slots } },
      { provide: VivoTables, useValue: { getVivoLiveTablesGames: async () => open } },
    ],
  });
  return TestBed.inject(GameAvailabilityService);
}

it.each([
  [true, 'EGT 101, PRAG 8, FAZI 1, NS7 1'],
  [false, 'EGT 101, EGT 103, PRAG 7, PRAG 8, FAZI 1, NS7 1'],
])('applies the list of demos only to logged-in users (logged in: %s)', (isUser, expected) => {
  const service = availability({ isUser, demos: 'EGT:true:101,102;PRAG:false:7;FAZI:false' });
  service.setupAvailableDemoMap();
  const games = ['EGT 101', 'EGT 103', 'PRAG 7', 'PRAG 8', 'FAZI 1', 'NS7 1'];
  const tried = games.filter((one) => {
    const [provider, gid] = one.split(' ');
    return service.gameHasDemo(game(provider!, '', Number(gid)));
  });
  expect(tried.join(', ')).toBe(expected);
});

it('filters the games of one provider by its list, once the list is loaded', async () => {
  const service = availability({ slots: { a: {}, gone: null } });
  const games = [game('SLOTGRATOR', 'a'), game('SLOTGRATOR', 'gone'), game('FAZI', 'b')];
  expect(service.filterSlotegratorCasinoGames(games)).toEqual(games);
  await service.populateSlotegratorGames();
  expect(service.filterSlotegratorCasinoGames(games)).toEqual([games[0], games[2]]);
  expect(games.filter((one) => service.hasSlotegratorLobby(one))).toEqual([games[0]]);
});

it('removes closed tables, and adds the stake limits to the others', async () => {
  const games = [game('VIVO_GAMES', 'VG_2'), game('VIVO_GAMES', 'VG_1'), game('FAZI', 'VG_3')];
  const entries = games.map((casinoGame): [string, LobbyCasinoGame] => [casinoGame.gameId, { casinoGame }]);
  const shown = await availability({ tables: ['1'] }).setVivoLimits(new Map(entries));
  const limits = shown.map(({ casinoGame }) => [casinoGame.gameId, casinoGame.limits?.length]);
  expect(limits).toEqual([
    ['VG_1', 1],
    ['VG_3', undefined],
  ]);
});
