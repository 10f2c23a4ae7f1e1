import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { AuthStateService } from '../core/session/auth-state-service';
import { UserInfoService } from '../core/user/user-info-service';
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

  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly login = new Subject<boolean>();
  private readonly openGame = new Subject<OpenGameRequest>();
  private readonly browser = new Subject<BrowserOpenEvent>();

  init(routes: LobbyRouteMap): void {
    this.iLobbyRoutes = routes;
  }

  /** Opens the page of a game; for real money only to those who have finished their registration. */
  async startProvider(demo: boolean, showLogin: boolean, request: OpenGameRequest): Promise<void> {
    const isAuthenticated = this.authState.isAuthenticated();
    if (!demo && isAuthenticated && !(await this.userInfo.isRegistrationFinished())) return;
    if (demo || isAuthenticated) this.openGame.next(request);
    else this.login.next(showLogin);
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
