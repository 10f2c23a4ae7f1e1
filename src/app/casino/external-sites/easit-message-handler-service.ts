import { DOCUMENT, Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, ReplaySubject, Subscription, fromEvent, merge, throttleTime } from 'rxjs';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { IframeListenerService } from '../../core/hubs/iframe-listener-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Height of the header, by which the lobby is smaller on a phone in landscape orientation. */
const MOBILE_HEADER_HEIGHT = 44;
const SCROLL_THROTTLE = 20;
const FULLSCREEN = 'iframe-wrapper-fullscreen';

/** A message from the lobby. Its fields are not guaranteed, because it comes from another site. */
interface LobbyMessage {
  readonly type?: string;
  readonly height?: number;
  readonly top?: number;
  readonly forReal?: boolean;
  readonly gameCategory?: string;
  readonly gameId?: string | number;
  readonly gameImage?: string;
  readonly gameName?: string;
  readonly gameProviderId?: string;
}

/**
 * Exchanges messages with the lobby of the casino Easit, so that it behaves as if it were part of this page: its
 * iframe is as high as its content, and it learns the size of the viewport and the scroll position. Serves one
 * iframe at a time.
 */
@Service()
export class EasitMessageHandlerService {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly messages = inject(IframeListenerService);
  private readonly viewType = inject(ViewTypeService);
  private readonly login = inject(LoginHandlerService);
  private readonly nav = inject(NavController);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly iframeSize = new ReplaySubject<number>(1);
  private frame: HTMLIFrameElement | null = null;
  private scroller: Element | null = null;
  private listening = Subscription.EMPTY;

  private readonly messageHandlers = new Map<string | undefined, (message: LobbyMessage) => unknown>([
    ['l2p.contentChange', ({ height }) => this.resize(Number(height))],
    ['l2p.scrollTo', ({ top }) => this.scroller?.scrollTo({ top: Number(top) || 0 })],
    ['l2p.getViewportDetails', () => this.sendNewHeight()],
    ['l2p.loginButtonClick', ({ gameId = '' }) => this.login.openLogin({ easitGameId: String(gameId) })],
    ['l2p.registerButtonClick', () => this.nav.navigateForward(`/${AppNavigationRoutes.REGISTRATION}`)],
    ['l2p.enableFullscreen', () => this.fillScreen()],
    ['l2p.disableFullscreen', () => this.frame?.parentElement?.classList.remove(FULLSCREEN)],
    ['l2p.gameStart', (message) => this.reportStart(message)],
    ['l2p.gameEnd', (message) => this.reportEnd(message)],
  ]);

  /**
   * Connects an iframe. `scroller` is the element that scrolls it: the page on a phone, the wrapper of all pages
   * on a desktop.
   */
  setup(frame: HTMLIFrameElement, scroller: Element): void {
    this.destroy();
    this.frame = frame;
    this.scroller = scroller;
    const scrolls = fromEvent(scroller, 'scroll');
    const throttleOptions = { leading: true, trailing: true };
    const throttledScrolls = this.viewType.isViewTypeDesktop()
      ? scrolls.pipe(throttleTime(SCROLL_THROTTLE, undefined, throttleOptions))
      : scrolls;
    const changes = ['scroll', 'init', 'load', 'resize'].map((name) => fromEvent(this.window, name));
    this.listening = new Subscription();
    this.listening.add(throttledScrolls.subscribe(() => this.scrollTopChange()));
    this.listening.add(merge(...changes).subscribe(() => this.sendNewHeight()));
    this.listening.add(
      this.messages.getIFrameObservable().subscribe(({ message }) => this.handleMessage(message)),
    );
  }

  /**
   * Disconnects an iframe. A closing page passes its own, because the next page may have connected another
   * already.
   */
  destroy(frame = this.frame): void {
    if (frame !== this.frame) return;
    this.listening.unsubscribe();
    this.frame = null;
    this.scroller = null;
  }

  /** The latest height of the lobby's content, in pixels. */
  getFrameSizeChange(): Observable<number> {
    return this.iframeSize.asObservable();
  }

  scrollTopChange(): void {
    const { scrollTop, viewportHeight } = this.viewport();
    this.send({ type: 'p2l.scrollTopChange', scrollTop, viewportHeight });
  }

  sendNewHeight(): void {
    this.send({ type: 'p2l.viewportDetails', ...this.viewport() });
  }

  handleMessage(message: unknown): void {
    const known = (message ?? {}) as LobbyMessage;
    this.messageHandlers.get(known.type)?.(known);
  }

  private resize(height: number): void {
    if (!this.frame || !(height > 0)) return;
    this.frame.style.height = `${height}px`;
    this.iframeSize.next(height);
  }

  private fillScreen(): void {
    this.frame?.parentElement?.classList.add(FULLSCREEN);
    if (this.viewType.isViewTypeDesktop()) this.frame?.scrollIntoView({ behavior: 'smooth' });
    else this.scroller?.scrollTo({ top: 0 });
  }

  private viewport() {
    const { innerHeight, innerWidth } = this.window;
    const isPortrait = innerHeight > innerWidth;
    const header = !isPortrait && this.viewType.isViewTypeMobile() ? MOBILE_HEADER_HEIGHT : 0;
    return {
      viewportHeight: innerHeight - header,
      viewportWidth: innerWidth,
      orientation: isPortrait ? 'portrait-primary' : 'landscape-primary',
      scrollTop: this.scroller?.scrollTop ?? 0,
    };
  }

  private async reportStart(game: LobbyMessage): Promise<void> {
    this.analytics.sendCasinoGameStartEvent(
      !!game.forReal,
      String(game.gameCategory),
      String(game.gameId),
      String(game.gameImage),
      String(game.gameName),
      String(game.gameProviderId),
      await this.user(),
    );
  }

  private async reportEnd({ forReal, gameName }: LobbyMessage): Promise<void> {
    this.analytics.sendCasinoGameEndEvent(!!forReal, String(gameName), await this.user());
  }

  private async user(): Promise<string | undefined> {
    return this.authState.isAuthenticated() ? (await this.userInfo.getIUserInfo())?.uuid : undefined;
  }

  private send(message: object): void {
    this.frame?.contentWindow?.postMessage(message, '*');
  }
}
