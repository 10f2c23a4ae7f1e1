import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, Subject, debounceTime, distinctUntilChanged, filter } from 'rxjs';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { DomainService } from '../../core/settings/domain-service';
import { fillRoute, toUrlSegment } from '../../routing/fill-route';
import { AppNavigationRoutes } from '../../routing/named-routes';
import type { OpenGameRequest } from '../games/casino-game';
import { GameKickOutReason, GameplayService } from '../games/gameplay-service';
import type { LobbyState } from './lobby';

const SEARCH_DEBOUNCE = 500;

/** Shows the dialogs and pages that `GameplayService` requests, and remembers where the user is in the casino. */
@Service()
export class LobbyHandlerService {
  private readonly gameplay = inject(GameplayService);
  private readonly login = inject(LoginHandlerService);
  private readonly nav = inject(NavController);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly browser = inject(InAppBrowserService);
  private readonly platform = inject(PlatformService);
  private readonly domain = inject(DomainService);
  private readonly search = new Subject<string>();
  private readonly scrollsToTop = new Subject<void>();
  private readonly closesSearch = new Subject<void>();
  private readonly lobbyState = new BehaviorSubject<LobbyState | null>(null);
  private isListening = false;

  /** Starts to listen. Further calls have no effect. */
  init(): void {
    if (this.isListening) return;
    this.isListening = true;
    this.gameplay.loginObservable().subscribe((showLogin) => this.openLogin(showLogin));
    this.gameplay.openGameSubject().subscribe((request) => this.openGameDisplay(request));
    this.gameplay.alertObservable().subscribe((message) => this.showAlert(message));
    this.gameplay
      .gameKickOutObservable()
      .pipe(filter(({ reason }) => reason === GameKickOutReason.registrationNotFinished))
      .subscribe(() => this.askToFinishRegistration());
    this.gameplay.browserObservable().subscribe(({ url, method }) => this.openInBrowser(url, method));
  }

  openLogin(showLogin: boolean): void {
    if (showLogin) this.login.openLogin();
    else this.showAlert(this.translate.instant('must_login'));
  }

  openGameDisplay(request: OpenGameRequest): void {
    const { provider, gid, gameName } = request.casinoGame;
    const route = fillRoute(AppNavigationRoutes.LOBBY_GAME, {
      provider,
      gameId: gid,
      gameName: toUrlSegment(gameName),
    });
    // The Android app opens these demos in the browser, where the game page finds the game by its id.
    const needsBrowser = provider === 'EGT' && request.demo;
    if (needsBrowser && this.platform.isNative() && this.platform.isPlatformAndroid()) {
      this.browser.openExternalLinkInDefaultBrowser(this.domain.getVudo2Address() + route);
    } else {
      void this.nav.navigateForward(`/${route}`, { state: request });
    }
  }

  openInBrowser(url: string, method: string): void {
    if (method === 'openExternalLink') this.browser.openExternalLinkInDefaultBrowser(url);
  }

  showAlert(message: string): void {
    void this.overlays.alert({ message });
  }

  /** Real money requires a finished registration. */
  askToFinishRegistration(): void {
    const finish = {
      text: this.translate.instant('title.finish_registration'),
      handler: () => void this.nav.navigateRoot(`/${AppNavigationRoutes.FINISH_REGISTRATION}`),
    };
    const subHeader = this.translate.instant('finish_registration.necessity');
    void this.overlays.alert({ subHeader, buttons: [finish] });
  }

  getLobbyStateObservable(): Observable<LobbyState | null> {
    return this.lobbyState.pipe(distinctUntilChanged());
  }

  getLobbyStateSnapshotValue(): LobbyState | null {
    return this.lobbyState.value;
  }

  setLobbyStateObservable(state: LobbyState): void {
    try {
      localStorage.setItem('lobbyState', JSON.stringify(state));
    } catch (error) {
      console.warn('Could not store the state of the lobby:', error);
    }
    this.lobbyState.next(state);
  }

  setLobbySearchObservable(text: string): void {
    this.search.next(text);
  }

  /** Emits after a pause in typing, if the text has changed. */
  getLobbySearchObservable(): Observable<string> {
    return this.search.pipe(debounceTime(SEARCH_DEBOUNCE), distinctUntilChanged());
  }

  setScrollPageToTop(): void {
    this.scrollsToTop.next();
  }

  getScrollPageToTopObs(): Observable<void> {
    return this.scrollsToTop.asObservable();
  }

  setCloseSearchModal(): void {
    this.closesSearch.next();
  }

  getCloseSearchModalObservable(): Observable<void> {
    return this.closesSearch.asObservable();
  }
}
