import { DOCUMENT, Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { PlatformService } from '../../core/device/platform-service';
import { UserAccountPauseService } from '../../account/limits/user-account-pause-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { returnAddress } from '../../core/session/return-address';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import type { CasinoGame, OpenGameRequest } from './casino-game';
import { type CasinoSection, CasinoService, type SiteQuery } from '../external-sites/casino-service';
import type { LobbyRouteMap } from '../lobbies/lobby-route-map';

/** An address to be opened outside the application. */
export interface BrowserOpenEvent {
  readonly url: string;
  readonly method: 'openExternalLink';
}

/** A section of an external casino. If `type` is `null`, its slot games. */
export interface CasinoSiteRequest {
  readonly isMobile: boolean;
  /** `true` for the redesigned casino, `false` for the older one. */
  readonly isRedesign: boolean;
  readonly redirectParams: string | null;
  readonly type: CasinoSection | null;
}

export const GameKickOutReason = { registrationNotFinished: 0, userInfoNull: 1 } as const;

/** Sent when the user may not play for real money yet. */
export interface GameKickOutEvent {
  /** `true` if the event comes from the game's own page, which has nothing to show without the game. */
  readonly navigateToHome: boolean;
  readonly reason: (typeof GameKickOutReason)[keyof typeof GameKickOutReason];
}

/** Checks whether a game may start, and publishes the result. `LobbyHandlerService` shows it. */
@Service()
export class GameplayService {
  /** Addresses of the lobbies, to which a game returns. `null` until the feeds start. */
  iLobbyRoutes: LobbyRouteMap | null = null;
  /** The page from which the last game was opened. */
  lobbyUrl: string | null = null;

  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly parameters = inject(ParameterUtils);
  private readonly platform = inject(PlatformService);
  private readonly casino = inject(CasinoService);
  private readonly pause = inject(UserAccountPauseService);
  private readonly location = inject(DOCUMENT).location;
  private readonly alert = new Subject<string>();
  private readonly kickOut = new Subject<GameKickOutEvent>();
  private readonly login = new Subject<boolean>();
  private readonly openGame = new Subject<OpenGameRequest>();
  private readonly browser = new Subject<BrowserOpenEvent>();

  init(routes: LobbyRouteMap): void {
    this.iLobbyRoutes = routes;
  }

  /**
   * Starts a game for the current user. Guests play the demo; `withoutDemo` says what happens if there is none.
   */
  async startGame(casinoGame: CasinoGame, withoutDemo: 'login' | 'nothing'): Promise<void> {
    const isGuest = !this.authState.isAuthenticated();
    const demo = isGuest && casinoGame.demoAvailable === true;
    if (isGuest && !demo && withoutDemo === 'nothing') return;
    await this.startProvider(demo, true, { casinoGame, demo });
  }

  /** Opens the page of a game, or asks the user to log in if the game requires it. */
  async startProvider(demo: boolean, showLogin: boolean, request: OpenGameRequest): Promise<void> {
    if (!(await this.mayStart(demo, false))) return;
    if (!demo && !this.authState.isAuthenticated()) return this.login.next(showLogin);
    this.lobbyUrl = returnAddress(this.location.href);
    this.openGame.next(request);
  }

  /** Returns whether the user may play. Real money requires a finished registration and no self-exclusion. */
  async mayStart(demo: boolean, navigateToHome: boolean): Promise<boolean> {
    if (demo || !this.authState.isAuthenticated()) return true;
    const status = await this.userInfo.getUserRegistrationStatus();
    if (status != null) {
      const reason =
        status === -1 ? GameKickOutReason.userInfoNull : GameKickOutReason.registrationNotFinished;
      this.kickOut.next({ navigateToHome, reason });
      return false;
    }
    const { isPaused, message } = await this.pause.isAccountPaused();
    if (isPaused) this.alert.next(message!);
    return !isPaused;
  }

  showAlertEvent(message: string): void {
    this.alert.next(message);
  }

  /** Messages that explain why a game can't be opened. */
  alertObservable(): Observable<string> {
    return this.alert.asObservable();
  }

  gameKickOutObservable(): Observable<GameKickOutEvent> {
    return this.kickOut.asObservable();
  }

  async openVorivCasino(): Promise<void> {
    const site = this.parameters.getIcParameterValue('VORIV_URL');
    const address = this.casino.siteAddress(site, { deviceType: 'mobile', v: '2', ...this.app() });
    this.openSite(this.casino.withSession(address, await this.userInfo.getIUserInfo()));
  }

  async getEasitUrl({
    isMobile,
    isRedesign,
    redirectParams,
    type,
  }: CasinoSiteRequest): Promise<string | null> {
    const tab = isMobile ? 'easitBuyBonusMob' : 'easitBuyBonus';
    const address = this.casino.siteAddress(this.casino.siteOf(isRedesign, type), {
      deviceType: isMobile ? 'mobile' : 'desk',
      v: '2',
      locale: this.casino.siteLanguage(),
      ...this.app(),
      redirectParams,
      tab: type === 'buy-bonus' ? this.parameters.getIcParameterValue(tab) : null,
    });
    return this.casino.withSession(address, await this.userInfo.getIUserInfo());
  }

  /** For the iOS app, which shows no casino in an iframe. */
  async openVorivCasinoResponsive(request: CasinoSiteRequest): Promise<void> {
    this.openSite(await this.getEasitUrl(request));
  }

  /** Emits when a guest opens a game for real money: `true` offers the login, `false` only shows a message. */
  loginObservable(): Observable<boolean> {
    return this.login.asObservable();
  }

  openGameSubject(): Observable<OpenGameRequest> {
    return this.openGame.asObservable();
  }

  browserObservable(): Observable<BrowserOpenEvent> {
    return this.browser.asObservable();
  }

  private app(): SiteQuery {
    return { app: this.platform.isMobileDevice() ? 'true' : null };
  }

  private openSite(url: string | null): void {
    if (url) this.browser.next({ url, method: 'openExternalLink' });
  }
}
