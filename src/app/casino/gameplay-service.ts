import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import type { OpenGameRequest } from './casino-game';
import type { LobbyRouteMap } from './lobby-route-map';

/** An address to be opened outside the application. */
export interface BrowserOpenEvent {
  readonly url: string;
  readonly method: 'openExternalLink';
}

/** Says what the start of a game asks for; `LobbyHandlerService` shows it. */
@Service()
export class GameplayService {
  /** Where a provider leads back to; none before the start of the feeds. */
  iLobbyRoutes: LobbyRouteMap | null = null;

  private readonly login = new Subject<boolean>();
  private readonly openGame = new Subject<OpenGameRequest>();
  private readonly browser = new Subject<BrowserOpenEvent>();

  init(routes: LobbyRouteMap): void {
    this.iLobbyRoutes = routes;
  }

  /** A game for real money was asked for without a user: true offers the login, false only says so. */
  loginObservable(): Observable<boolean> {
    return this.login.asObservable();
  }

  openGameSubject(): Observable<OpenGameRequest> {
    return this.openGame.asObservable();
  }

  browserObservable(): Observable<BrowserOpenEvent> {
    return this.browser.asObservable();
  }
}
