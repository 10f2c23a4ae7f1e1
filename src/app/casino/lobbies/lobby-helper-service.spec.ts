import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserInfoService } from '../../core/user/user-info-service';
import type { FavoriteCasinoGames } from '../games/casino-game';
import type { LobbyCasinoGame } from './lobby';
import { LobbyHelperService } from './lobby-helper-service';
import { LobbyService } from './lobby-service';

const user = new BehaviorSubject<{ uuid: string } | null>({ uuid: 'ana' });
const lost = () => throwError(() => new Error('down'));
let read: Subject<FavoriteCasinoGames>;
const lobbies = {
  getFavoriteCasinoGameForUser: vi.fn(() => read),
  saveFavoriteCasinoGame: vi.fn(),
};
let service: LobbyHelperService;

const toggle = (gameId: string) =>
  service.saveFavoriteCasinoGame({ casinoGame: { gameId, provider: 'P' } } as LobbyCasinoGame);
const settled = () => new Promise((resolve) => setTimeout(resolve));
const answer = async (games: FavoriteCasinoGames) => {
  const asked = read;
  read = new Subject();
  asked.next(games);
  asked.complete();
  await settled();
};

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  user.next({ uuid: 'ana' });
  read = new Subject();
  lobbies.saveFavoriteCasinoGame.mockReturnValue(of({ vudoResponseStatus: 'OK' }));
  TestBed.configureTestingModule({
    providers: [
      { provide: LobbyService, useValue: lobbies },
      { provide: UserInfoService, useValue: { getUSerInfoSubs: () => user } },
    ],
  });
  service = TestBed.inject(LobbyHelperService);
});

it('a favourite that is chosen before the list has come is added to it, and wipes nothing out', async () => {
  service.populateUserFavoriteCasinoGames();
  toggle('new');
  await settled();
  expect(service.getFavoriteGames()).toEqual({ new: 'P' });
  expect(lobbies.saveFavoriteCasinoGame).not.toHaveBeenCalled();
  await answer({ old: 'P' });
  expect(lobbies.saveFavoriteCasinoGame.mock.calls).toEqual([[{ old: 'P', new: 'P' }]]);
  expect(service.getFavoriteGames()).toEqual({ old: 'P', new: 'P' });
});

it('a change keeps what another tab has added or taken out meanwhile', async () => {
  service.populateUserFavoriteCasinoGames();
  await answer({ old: 'P', gone: 'P' });
  toggle('new');
  await settled();
  await answer({ old: 'P', elsewhere: 'P' });
  expect(lobbies.saveFavoriteCasinoGame.mock.calls).toEqual([[{ old: 'P', elsewhere: 'P', new: 'P' }]]);
  expect(service.getFavoriteGames()).toEqual({ old: 'P', elsewhere: 'P', new: 'P' });
});

it.each([
  ['added', {}, { new: 'P' }],
  ['taken out', { new: 'P' }, {}],
])('a game that was %s elsewhere stays so for who wants the same here', async (_, before, after) => {
  service.populateUserFavoriteCasinoGames();
  await answer(before);
  toggle('new');
  await settled();
  await answer(after);
  expect([lobbies.saveFavoriteCasinoGame.mock.lastCall, service.getFavoriteGames()]).toEqual([
    [after],
    after,
  ]);
});

it.each([
  ['is lost', lost],
  ['is refused', () => of({ vudoResponseStatus: 'ERROR' })],
])('a change that %s is taken back', async (_, save) => {
  service.populateUserFavoriteCasinoGames();
  await answer({ old: 'P' });
  lobbies.saveFavoriteCasinoGame.mockImplementationOnce(save);
  let updates = 0;
  service.getFavoriteGamesUpdatedObservable().subscribe(() => updates++);
  toggle('old');
  expect(service.isFavorite('old', 'P')).toBe(false);
  await settled();
  await answer({ old: 'P' });
  expect([service.isFavorite('old', 'P'), updates]).toEqual([true, 2]);
});

it('changes in quick succession are saved one after another, each with those before', async () => {
  toggle('a');
  toggle('b');
  toggle('a');
  await settled();
  expect(lobbies.saveFavoriteCasinoGame.mock.calls).toEqual([
    [{ a: 'P' }],
    [{ a: 'P', b: 'P' }],
    [{ b: 'P' }],
  ]);
});

it('nobody gets the favourites of the user before him', async () => {
  service.populateUserFavoriteCasinoGames();
  await answer({ hers: 'P' });
  const saved = new Subject();
  lobbies.saveFavoriteCasinoGame.mockReturnValueOnce(saved);
  toggle('more');
  await settled();
  await answer({ hers: 'P' });
  user.next({ uuid: 'boris' });
  expect(service.getFavoriteGames()).toEqual({});
  saved.next({ vudoResponseStatus: 'OK' });
  saved.complete();
  await settled();
  toggle('his');
  await settled();
  await answer({ kept: 'P' });
  expect(lobbies.saveFavoriteCasinoGame.mock.lastCall).toEqual([{ kept: 'P', his: 'P' }]);
});
