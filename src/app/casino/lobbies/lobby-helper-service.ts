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

/** What a tap on a star asks for, whatever has become of the list elsewhere meanwhile. */
interface Change {
  readonly game: CasinoGame;
  readonly isAdded: boolean;
}

const changed = (favorites: FavoriteCasinoGames, { game, isAdded }: Change) =>
  Object.hasOwn(favorites, game.gameId) === isAdded ? favorites : toggled(favorites, game);

/** Keeps the user's favourite games, and picks the games of a room. */
@Service()
export class LobbyHelperService {
  private readonly lobbies = inject(LobbyService);
  private readonly parameters = inject(ParameterUtils);
  private readonly reads = new PolledAnswer<{ games: FavoriteCasinoGames | null; saves: number }>(
    "the user's favourite games",
  );
  private readonly updated = new Subject<void>();

  /** What the platform keeps. */
  private readonly kept = signal<FavoriteCasinoGames>({});
  /** The games that the user has added or taken out since. */
  private readonly changes = signal<readonly Change[]>([]);
  private readonly favorites = computed(() => this.changes().reduce(changed, this.kept()));
  private isAsked = false;
  /** A list that was asked for before the last of them is an old one. */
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

  /** Followed where it is asked in a template or a `computed`, as is all that depends on it. */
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

  /** Adds a game or takes it out. That shows at once, and is taken back when the platform does not keep it. */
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
    // No other room is drawn again when a favourite has changed.
    const favorites = roomCode === MY_FAVORITE_GAMES ? this.favorites() : {};
    return lobby ? gamesOfRoom(games, roomCode, favorites) : [];
  }

  /** One provider's games need the name that the operator has there. */
  existCasinoGame({ provider }: CasinoGame): boolean {
    return provider !== 'TANGENTE' || this.parameters.getIcParameterValue('tangenteGameOperatorId') !== '';
  }

  isGamesOfTypeVirtualForDisplay({ type }: CasinoGame): boolean {
    return VIRTUAL.includes(type?.value);
  }

  private async save(change: Change): Promise<void> {
    // Another user has come meanwhile.
    const isForgotten = () => !this.changes().includes(change);
    // A change saves the whole list: what another tab has added meanwhile would be lost.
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
