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

it('adds a favorite that is chosen before the list is loaded to that list', async () => {
  service.populateUserFavoriteCasinoGames();
  toggle('new');
  await settled();
  expect(service.getFavoriteGames()).toEqual({ new: 'P' });
  expect(lobbies.saveFavoriteCasinoGame).not.toHaveBeenCalled();
  await answer({ old: 'P' });
  expect(lobbies.saveFavoriteCasinoGame.mock.calls).toEqual([[{ old: 'P', new: 'P' }]]);
  expect(service.getFavoriteGames()).toEqual({ old: 'P', new: 'P' });
});

it('removes a favorite even if it is stored with another provider', async () => {
  service.populateUserFavoriteCasinoGames();
  await answer({ old: 'OTHER' });
  toggle('old');
  expect(service.getFavoriteGames()).toEqual({});
});

it('keeps what another tab has added or removed in the meantime', async () => {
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
  ['removed', { new: 'P' }, {}],
])('does not reverse the change if another tab has already %s the game', async (_, before, after) => {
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
  ['fails', lost],
  ['is refused', () => of({ vudoResponseStatus: 'ERROR' })],
])('undoes a change if saving it %s', async (_, save) => {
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

it('saves quick changes one after another, each with the previous ones', async () => {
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

it('does not show or save the favorites of the previous user', async () => {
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
