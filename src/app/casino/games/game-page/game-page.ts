import { ViewportScroller } from '@angular/common';
import {
  ChangeDetectorRef,
  Component,
  DestroyRef,
  type EffectCleanupRegisterFn,
  type ElementRef,
  effect,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { exhaustMap, filter, firstValueFrom, interval, map, merge, of, take, tap, timeout } from 'rxjs';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { NotificationService } from '../../../account/notifications/notification-service';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { Page } from '../../../chrome/page/page';
import { UtilsService } from '../../../core/device/utils-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { REQUEST_TIMEOUT, responseOf } from '../../../core/session/response-of';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { toUrlSegment } from '../../../routing/fill-route';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { FrameSourcePipe } from '../../../shared-ui/frame/frame-source-pipe';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import type { GameWidget } from '../../launches/launch';
import { GameLauncher } from '../../launches/game-launcher';
import { OVERVIEW } from '../../lobbies/lobby';
import { generateLobbyRoute } from '../../lobbies/lobby-route-map';
import { LobbyHandlerService } from '../../lobbies/lobby-handler-service';
import { LobbyService } from '../../lobbies/lobby-service';
import { ElbetIframeResizerService } from '../../external-sites/elbet-iframe-resizer-service';
import { VirtualIframeResizerService } from '../../external-sites/virtual-iframe-resizer-service';
import type { CasinoGame, OpenGameRequest } from '../casino-game';
import { GameplayService } from '../gameplay-service';

/** How often the page checks which site the iframe shows, in ms. */
const FRAME_CHECK_INTERVAL = 200;

/** Shows one game, either in an iframe or drawn into the page by the provider's script. */
@Component({
  selector: 'qz-lobby-game',
  imports: [EmptyState, FrameSourcePipe, LoadingSpinner, SkinElements, Page, TranslatePipe],
  templateUrl: './game-page.html',
  styleUrl: './game-page.css',
})
export class GamePage {
  private readonly route = inject(ActivatedRoute);
  private readonly nav = inject(NavController);
  private readonly lobbies = inject(LobbyService);
  private readonly lobbyHandler = inject(LobbyHandlerService);
  private readonly gameplay = inject(GameplayService);
  private readonly launcher = inject(GameLauncher);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);
  private readonly changes = inject(ChangeDetectorRef);
  private readonly login = inject(LoginHandlerService);

  protected readonly game = signal<CasinoGame | null>(null);
  protected readonly address = signal<string | null>(null);
  protected readonly widget = signal<GameWidget | null>(null);
  /** `true` once the iframe has loaded a page. */
  protected readonly isFrameLoaded = signal(false);
  /** `true` if the game has no demo and the user is not logged in. */
  protected readonly needsLogin = signal(false);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');
  private readonly virtualGames = inject(VirtualIframeResizerService);
  private readonly elbetGames = inject(ElbetIframeResizerService);
  private readonly lobbyState = this.lobbyHandler.getLobbyStateSnapshotValue();
  private readonly scroller = inject(ViewportScroller);
  /**
   * On a desktop, the lobby scrolls with the shell and is still visible when this page is created. Its scroll
   * position is restored on the way back.
   */
  private readonly lobbyScrollPosition = this.scroller.getScrollPosition();
  private wasOpenedFromClient = false;
  private isPageHidden = false;
  /** Counts the starts of games. Responses that belong to an earlier start are ignored. */
  private launchId = 0;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.closeGame());
    const deposits = inject(NotificationService).getDepositBankPayInNotificationAsObs();
    deposits.pipe(takeUntilDestroyed()).subscribe(() => {
      if (!this.isPageHidden) void this.reloadAfterDeposit();
    });
    const users = this.userInfo.getUSerInfoSubs();
    users.pipe(takeUntilDestroyed()).subscribe((user) => {
      if (user && this.needsLogin()) void this.open();
    });
    // Some providers have no address for an iframe: their script draws the game into this page.
    effect(() => void this.draw(this.widget()));
    effect((onCleanup) => this.connectResizer(onCleanup));
    effect((onCleanup) => this.watchFrame(onCleanup));
    void this.open();
  }

  /** Restarts the game, because it was stopped while another page covered this one. */
  ionViewWillEnter(): void {
    if (this.isPageHidden) void this.open();
    this.isPageHidden = false;
  }

  ionViewDidLeave(): void {
    this.isPageHidden = true;
    this.closeGame();
    // Change detection skips a page that is covered by another, so update the view explicitly.
    this.changes.detectChanges();
  }

  protected openLogin(): void {
    this.login.openLogin({ redirectUrl: location.pathname });
  }

  private async open(): Promise<void> {
    this.closeGame();
    const { launchId } = this;
    const opened = history.state as Partial<OpenGameRequest> | null;
    this.wasOpenedFromClient = !!opened?.casinoGame;
    try {
      const game = opened?.casinoGame ?? (await this.loadGame());
      if (launchId !== this.launchId) return;
      if (!game) return void this.goHome();
      this.game.set(game);
      await this.start(game, !!opened?.demo, launchId);
    } catch (error) {
      await this.handleStartError(launchId, error);
    }
  }

  /**
   * Returns to the lobby when the game sends its iframe to a page of this site, which is how games exit. Doesn't
   * wait until that page, a whole second client, has started.
   */
  private watchFrame(onCleanup: EffectCleanupRegisterFn): void {
    const frame = this.frame()?.nativeElement;
    if (!frame) return;
    const { launchId } = this;
    const pages = interval(FRAME_CHECK_INTERVAL).pipe(
      map(() => pageIn(frame)),
      filter((page) => page !== 'none'),
      timeout({ first: REQUEST_TIMEOUT }),
      tap(() => this.isFrameLoaded.set(true)),
      filter((page) => page === 'of this site'),
      take(1),
      exhaustMap(() => this.returnToLobby()),
    );
    const watching = pages.subscribe({ error: (error) => void this.handleStartError(launchId, error) });
    onCleanup(() => watching.unsubscribe());
  }

  /** Connects the games of two providers that exchange messages with the surrounding page. */
  private connectResizer(onCleanup: EffectCleanupRegisterFn): void {
    const address = this.address();
    const frame = this.frame()?.nativeElement;
    const provider = this.game()?.provider;
    if (!address || !frame) return;
    if (provider === 'ELBET') {
      this.elbetGames.iFrameResizer(address, frame);
      onCleanup(() => this.elbetGames.clear(frame));
    } else if (provider === 'NS7') {
      const isReady = this.virtualGames.isReady().pipe(filter(Boolean));
      const binding = isReady.subscribe(() => this.virtualGames.iFrameResizer(address, frame));
      onCleanup(() => {
        binding.unsubscribe();
        this.virtualGames.clearLuckyIFrameResizer(frame);
      });
    }
  }

  private async draw(widget: GameWidget | null): Promise<void> {
    const launchId = this.launchId;
    try {
      await widget?.start();
    } catch (error) {
      await this.handleStartError(launchId, error);
    }
  }

  private async handleStartError(launchId: number, error: unknown): Promise<void> {
    if (launchId !== this.launchId) return;
    console.warn('Could not start the game:', error);
    await this.overlays.alert({ message: this.translate.instant('casino.game_not_started') });
    await this.returnToLobby();
  }

  /** Returns `null` if no game has the id in the address, or if its name differs from the one in the address. */
  private async loadGame(): Promise<CasinoGame | null> {
    const params = this.route.snapshot.paramMap;
    const game = await responseOf(this.lobbies.getGameByGid(Number(params.get('gameId'))));
    return game && toUrlSegment(game.gameName) === params.get('gameName') ? game : null;
  }

  private async start(game: CasinoGame, isDemoRequested: boolean, launchId: number): Promise<void> {
    const isAuthenticated = this.authState.isAuthenticated();
    const demo = (isDemoRequested || !isAuthenticated) && game.demoAvailable === true;
    if (!demo) {
      if (!isAuthenticated) return this.needsLogin.set(true);
      if (await this.userInfo.isRegistrationNotFinished()) return this.askToFinishRegistration();
    }
    const mayStart = await this.gameplay.mayStart(demo, true);
    // The user may have left the page in the meantime.
    if (launchId !== this.launchId) return;
    if (mayStart) await this.launch(game, demo, launchId);
    else await this.returnToLobby();
  }

  private async launch(game: CasinoGame, demo: boolean, launchId: number): Promise<void> {
    const { lobbyCode = null, implementationName: lobbyImplementation = null } = this.lobbyState ?? {};
    const isStillOpen = () => launchId === this.launchId;
    const launched = await this.launcher.launch({ game, demo, lobbyCode, lobbyImplementation, isStillOpen });
    if (!isStillOpen()) return;
    if (!launched) return this.returnToLobby();
    if (typeof launched === 'string') this.address.set(launched);
    else this.widget.set(launched);
  }

  private async askToFinishRegistration(): Promise<void> {
    await this.goHome();
    this.lobbyHandler.askToFinishRegistration();
  }

  /**
   * Replaces this page in the history. Otherwise the back button would open it again, and it would redirect home
   * again.
   */
  private goHome(): Promise<boolean> {
    return this.nav.navigateRoot(`/${AppNavigationRoutes.HOME}`, { replaceUrl: true });
  }

  private async returnToLobby(): Promise<void> {
    const routes = this.gameplay.iLobbyRoutes;
    const lobby = await this.findLobby();
    if (!lobby || !routes) {
      const { LOBBY_LANDING, HOME } = AppNavigationRoutes;
      const next = !this.lobbyState?.lobbyCode && this.wasOpenedFromClient ? LOBBY_LANDING : HOME;
      return void this.nav.navigateBack(`/${next}`, { replaceUrl: true });
    }
    const { code: lobbyCode, implementationName: lobbyImplementation } = lobby;
    const route = generateLobbyRoute(routes, lobbyImplementation, lobbyCode);
    if (tryGoBackTo(`/${route}`)) return;
    const { roomCode = OVERVIEW, roomLabel = OVERVIEW, tag, tagRoomCode } = this.lobbyState ?? {};
    const state = { lobbyImplementation, lobbyCode, roomCode, roomLabel, tag, tagRoomCode };
    const isOpener = !!this.gameplay.lobbyUrl?.endsWith(`/${route}`);
    const scroll = isOpener ? 'manual' : 'after-transition';
    await this.nav.navigateBack(`/${route}`, { state, scroll, replaceUrl: true });
    if (isOpener) this.scroller.scrollToPosition(this.lobbyScrollPosition);
  }

  /** Returns the lobby from which the user came, if there is one and it still exists. */
  private async findLobby() {
    const { lobbyCode, implementationName } = this.lobbyState ?? {};
    if (!lobbyCode) return undefined;
    // Don't keep the user waiting: if the lobbies aren't loaded yet, use what is known of this one.
    const lobbies = await firstValueFrom(merge(this.lobbies.getILobbiesInfo(), of(null)));
    return lobbies ? lobbies[lobbyCode] : { code: lobbyCode, implementationName };
  }

  /**
   * Tells the user about a deposit, then reloads the page, because the game reads the balance only when it
   * starts.
   */
  private async reloadAfterDeposit(): Promise<void> {
    const { launchId } = this;
    const alert = await this.overlays.alert({
      header: this.translate.instant('profile.deposit'),
      message: this.translate.instant('card_payin_successfully'),
    });
    await alert.onDidDismiss();
    if (launchId === this.launchId) location.reload();
  }

  private closeGame(): void {
    this.launchId++;
    const game = this.game();
    if (game?.type?.value === 'vg') void this.reportExit(game);
    this.widget()?.clear();
    this.game.set(null);
    this.address.set(null);
    this.widget.set(null);
    this.isFrameLoaded.set(false);
    this.needsLogin.set(false);
    if (this.utils.isFullScreen()) void this.utils.closeFullscreen();
  }

  private async reportExit(game: CasinoGame): Promise<void> {
    const user = this.authState.isAuthenticated() ? await this.userInfo.getIUserInfo() : null;
    this.analytics.sendVirtualGameExitEvent({
      event: 'virtual_exit',
      play_status: user ? 'logged_in' : 'free_play',
      game_name: game.gameName,
      user_id: user?.uuid,
    });
  }
}

/**
 * Goes back in the browser history if the previous page is `path`, so that the back button doesn't open the game
 * again. Uses the Navigation API, which skips the history entries of the iframe. Returns `false` where the API
 * is missing.
 */
function tryGoBackTo(path: string): boolean {
  const { navigation } = window as Partial<Pick<Window, 'navigation'>>;
  const before = navigation?.entries()[(navigation.currentEntry?.index ?? 0) - 1];
  // An entry from before a page reload would be loaded from scratch, so don't go back to it.
  if (!before?.url || !before.sameDocument || new URL(before.url).pathname !== path) return false;
  navigation!.traverseTo(before.key);
  return true;
}

function pageIn(frame: HTMLIFrameElement): 'none' | 'of this site' | 'of the provider' {
  try {
    const { document, location } = frame.contentWindow!;
    if (document.readyState === 'loading' || location.href === 'about:blank') return 'none';
    return location.host === window.location.host ? 'of this site' : 'of the provider';
  } catch {
    // The browser denies access to a page of another site.
    return 'of the provider';
  }
}

export const LobbyGamePageModule: Routes = [{ path: '', component: GamePage }];
