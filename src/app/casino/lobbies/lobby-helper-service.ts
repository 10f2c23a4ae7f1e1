import { Service, computed, inject, signal } from '@angular/core';
import { type Observable, Subject, filter, map } from 'rxjs';
import { answerOrNull } from '../../core/session/answer-of';
import { PolledAnswer } from '../../core/session/polled-answer';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import type { CasinoGame, FavoriteCasinoGames } from '../games/casino-game';
import type { ILobby, LobbyCasinoGame } from './lobby';
import { LobbyService } from './lobby-service';
import { MY_FAVORITE_GAMES, gamesOfRoom, isFavoriteGame, toggled } from './room-games';

const VIRTUAL = ['vg', 'vgs'];

/**
 * A change that the user has made. It says whether the game is added, because the list may change in another
 * tab.
 */
interface Change {
  readonly game: CasinoGame;
  readonly isAdded: boolean;
}

const changed = (favorites: FavoriteCasinoGames, { game, isAdded }: Change) =>
  Object.hasOwn(favorites, game.gameId) === isAdded ? favorites : toggled(favorites, game);

/** Stores the user's favorite games, and selects the games of a room. */
@Service()
export class LobbyHelperService {
  private readonly lobbies = inject(LobbyService);
  private readonly parameters = inject(ParameterUtils);
  private readonly reads = new PolledAnswer<{ games: FavoriteCasinoGames | null; saves: number }>(
    "the user's favourite games",
  );
  private readonly updated = new Subject<void>();

  /** The list as saved by the platform. */
  private readonly kept = signal<FavoriteCasinoGames>({});
  /** The user's changes that are not saved yet. */
  private readonly changes = signal<readonly Change[]>([]);
  private readonly favorites = computed(() => this.changes().reduce(changed, this.kept()));
  private isAsked = false;
  /** Number of saves. A list that was requested before the last save is outdated. */
  private saves = 0;
  private saving = Promise.resolve();

  constructor() {
    this.reads
      .asObservable()
      .pipe(filter(({ games, saves }) => !!games && saves === this.saves))
      .subscribe(({ games }) => this.keep(games!));
    userChanges(inject(UserInfoService).getUSerInfoSubs()).subscribe(() => {
      this.changes.set([]);
      this.saves++;
      this.keep({});
    });
  }

  populateUserFavoriteCasinoGames(): void {
    this.isAsked = true;
    const { saves } = this;
    this.reads.poll(this.lobbies.getFavoriteCasinoGameForUser().pipe(map((games) => ({ games, saves }))));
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
    this.saving = this.saving.then(() => this.save(change));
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

  private async save(change: Change): Promise<void> {
    // The changes are cleared when another user logs in.
    const isForgotten = () => !this.changes().includes(change);
    // Saving replaces the whole list, so load it first. Otherwise, changes from another tab would be lost.
    const known = this.isAsked
      ? await answerOrNull(this.lobbies.getFavoriteCasinoGameForUser())
      : this.kept();
    if (isForgotten()) return;
    if (known) {
      this.kept.set(known);
      this.saves++;
      const games = changed(known, change);
      const answer = await answerOrNull(this.lobbies.saveFavoriteCasinoGame(games));
      if (isForgotten()) return;
      if (answer?.vudoResponseStatus === 'OK') this.kept.set(games);
    }
    const place = this.changes().indexOf(change);
    this.changes.update((changes) => changes.toSpliced(place, 1));
    this.updated.next();
  }

  private keep(games: FavoriteCasinoGames): void {
    this.kept.set(games);
    this.updated.next();
  }
}
