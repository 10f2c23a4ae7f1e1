import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { PolledAnswer } from '../../core/session/polled-answer';
import type { FavoriteCasinoGames } from '../games/casino-game';
import { LobbyService } from './lobby-service';

/** Keeps the user's favourite games. */
@Service()
export class LobbyHelperService {
  private readonly lobbies = inject(LobbyService);
  private readonly answers = new PolledAnswer<FavoriteCasinoGames | null>("the user's favourite games");
  private readonly updated = new Subject<void>();
  private favoriteGames: FavoriteCasinoGames = {};

  constructor() {
    this.answers.asObservable().subscribe((games) => {
      // A visitor has none to answer with.
      if (!games) return;
      this.favoriteGames = games;
      this.updated.next();
    });
  }

  populateUserFavoriteCasinoGames(): void {
    this.answers.poll(this.lobbies.getFavoriteCasinoGameForUser());
  }

  getFavoriteGames(): FavoriteCasinoGames {
    return this.favoriteGames;
  }

  getFavoriteGamesUpdatedObservable(): Observable<void> {
    return this.updated.asObservable();
  }
}
