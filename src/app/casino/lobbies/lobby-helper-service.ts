import { Service, computed, inject, signal } from '@angular/core';
import { type Observable, Subject, filter, map } from 'rxjs';
import { responseOrNull } from '../../core/session/response-of';
import { LatestResponse } from '../../core/session/latest-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import type { CasinoGame, FavoriteCasinoGames } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from './lobby';
import { LobbyService } from './lobby-service';
import {
  type FavoriteChange,
  MY_FAVORITE_GAMES,
  applyChange,
  gamesOfRoom,
  isFavoriteGame,
} from './room-games';

const VIRTUAL = ['vg', 'vgs'];

/** Stores the user's favorite games, and selects the games of a room. */
@Service()
export class LobbyHelperService {
  private readonly lobbies = inject(LobbyService);
  private readonly parameters = inject(ParameterUtils);
  private readonly polledFavorites = new LatestResponse<{ games: FavoriteCasinoGames | null; saves: number }>(
    "the user's favorite games",
  );
  private readonly updated = new Subject<void>();

  /** The list as saved by the platform. */
  private readonly savedFavorites = signal<FavoriteCasinoGames>({});
  /** The user's changes that are not saved yet. */
  private readonly changes = signal<readonly FavoriteChange[]>([]);
  private readonly favorites = computed(() => this.changes().reduce(applyChange, this.savedFavorites()));
  private wasRequested = false;
  /** Number of saves. A list that was requested before the last save is outdated. */
  private saves = 0;
  private saveQueue = Promise.resolve();

  constructor() {
    this.polledFavorites
      .asObservable()
      .pipe(filter(({ games, saves }) => !!games && saves === this.saves))
      .subscribe(({ games }) => this.storeFavorites(games!));
    userChanges(inject(UserInfoService).getUSerInfoSubs()).subscribe(() => {
      this.changes.set([]);
      this.saves++;
      this.storeFavorites({});
    });
  }

  populateUserFavoriteCasinoGames(): void {
    this.wasRequested = true;
    const { saves } = this;
    this.polledFavorites.poll(
      this.lobbies.getFavoriteCasinoGameForUser().pipe(map((games) => ({ games, saves }))),
    );
  }

  /** Reads a signal, so templates and `computed` follow changes. This also holds for the methods that use it. */
  getFavoriteGames(): FavoriteCasinoGames {
    return this.favorites();
  }

  getFavoriteGamesUpdatedObservable(): Observable<void> {
    return this.updated.asObservable();
  }

  isFavorite(gameId: string, provider: string): boolean {
    return isFavoriteGame(this.favorites(), gameId, provider);
  }

  getLengthOfMyFavoriteGames(games: readonly LobbyCasinoGame[]): number {
    return games.filter(({ casinoGame }) => this.isFavorite(casinoGame.gameId, casinoGame.provider)).length;
  }

  /** Adds or removes a game. The change is visible at once, and undone if the platform doesn't save it. */
  saveFavoriteCasinoGame({ casinoGame: game }: LobbyCasinoGame): void {
    const change = { game, isAdded: !Object.hasOwn(this.favorites(), game.gameId) };
    this.changes.update((changes) => [...changes, change]);
    this.updated.next();
    this.saveQueue = this.saveQueue.then(() => this.save(change));
  }

  getGamesByGameRoom(
    games: readonly LobbyCasinoGame[],
    lobby: ILobby | null | undefined,
    roomCode: string | null | undefined,
  ): LobbyCasinoGame[] {
    // Read the favorites only for their own room, so that no other room is redrawn when they change.
    const favorites = roomCode === MY_FAVORITE_GAMES ? this.favorites() : {};
    return lobby ? gamesOfRoom(games, roomCode, favorites) : [];
  }

  /** Games of this provider need the operator's id. */
  existCasinoGame({ provider }: CasinoGame): boolean {
    return provider !== 'TANGENTE' || this.parameters.getIcParameterValue('tangenteGameOperatorId') !== '';
  }

  isGamesOfTypeVirtualForDisplay({ type }: CasinoGame): boolean {
    return VIRTUAL.includes(type?.value);
  }

  private async save(change: FavoriteChange): Promise<void> {
    // The changes are cleared when another user logs in.
    const isDiscarded = () => !this.changes().includes(change);
    // Saving replaces the whole list, so load it first. Otherwise, changes from another tab would be lost.
    const known = this.wasRequested
      ? await responseOrNull(this.lobbies.getFavoriteCasinoGameForUser())
      : this.savedFavorites();
    if (isDiscarded()) return;
    if (known) {
      this.savedFavorites.set(known);
      this.saves++;
      const games = applyChange(known, change);
      const response = await responseOrNull(this.lobbies.saveFavoriteCasinoGame(games));
      if (isDiscarded()) return;
      if (response?.vudoResponseStatus === 'OK') this.savedFavorites.set(games);
    }
    this.changes.update((changes) => changes.filter((other) => other !== change));
    this.updated.next();
  }

  private storeFavorites(games: FavoriteCasinoGames): void {
    this.savedFavorites.set(games);
    this.updated.next();
  }
}
