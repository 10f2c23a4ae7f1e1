import {
  ChangeDetectorRef,
  Component,
  type ElementRef,
  computed,
  effect,
  inject,
  resource,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { Page } from '../../../chrome/page/page';
import { PlatformService } from '../../../core/device/platform-service';
import { IframeListenerService } from '../../../core/hubs/iframe-listener-service';
import { dropPageQuery } from '../../../core/session/page-query';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { FrameSourcePipe } from '../../../shared-ui/frame/frame-source-pipe';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { CasinoService } from '../casino-service';
import { EasitMessageHandlerService } from '../easit-message-handler-service';
import { siteSection } from '../site-sections';

/** How long the lobby needs until it can receive messages, and then to read the action in its address, in ms. */
const LOBBY_READY_DELAY = 100;
const ACTION_READ_DELAY = 500;

interface SiteMessage {
  readonly type?: string;
  readonly gameId?: string | number;
}

/** Shows a section of an external casino in an iframe. */
@Component({
  selector: 'qz-external-link-frame-page',
  imports: [EmptyState, FrameSourcePipe, LoadingSpinner, Page, TranslatePipe],
  templateUrl: './external-link-frame-page.html',
  styleUrl: './external-link-frame-page.css',
})
export class ExternalLinkFramePage {
  protected readonly section = computed(() => siteSection(this.params()?.get('link')));
  protected readonly site = resource({
    // The page stays in memory after the user leaves it, so remove the iframe. Nothing may keep playing, and the
    // session may not stay in the page.
    params: () =>
      this.isShown() ? { section: this.section(), action: this.query()?.get('action') } : undefined,
    loader: async ({ params: { section, action } }) => {
      const address = await section?.addressFrom(this.casino);
      return address && action ? `${address}&action=${encodeURIComponent(action)}` : (address ?? null);
    },
  });
  protected readonly address = computed(() => (this.site.hasValue() ? this.site.value() : null));
  protected readonly isMissing = computed(
    () => !this.address() && ['resolved', 'error'].includes(this.site.status()),
  );
  /** The older casino has its own bar. For the redesigned one, the bar is hidden only on iOS. */
  protected readonly hideBar = computed(
    () => !this.isMissing() && (!this.section()?.isEasit || this.platform.isPlatformIos()),
  );

  private readonly casino = inject(CasinoService);
  private readonly bridge = inject(EasitMessageHandlerService);
  private readonly login = inject(LoginHandlerService);
  private readonly nav = inject(NavController);
  private readonly platform = inject(PlatformService);
  private readonly changes = inject(ChangeDetectorRef);
  private readonly route = inject(ActivatedRoute);
  private readonly params = toSignal(this.route.paramMap);
  private readonly query = toSignal(this.route.queryParamMap);
  private readonly isShown = signal(false);
  private readonly page = viewChild.required(Page);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');

  constructor() {
    const messages = inject(IframeListenerService).getIFrameObservable();
    messages.pipe(takeUntilDestroyed()).subscribe(({ message }) => {
      if (this.isShown()) this.handleMessage(message);
    });
    // Reload after a login, even if the user stays on this page: the address contains the session.
    const logins = this.login.getLoginCompletedAsObservable();
    logins.pipe(takeUntilDestroyed()).subscribe(() => this.site.reload());

    effect((onCleanup) => {
      const frame = this.frame()?.nativeElement;
      if (!frame || !this.section()?.isEasit) return;
      const opened = location.href;
      const timers = [
        setTimeout(() => void this.connect(frame), LOBBY_READY_DELAY),
        setTimeout(() => {
          // A login may have opened in the meantime, with its own address.
          if (location.href === opened) dropPageQuery(window);
        }, LOBBY_READY_DELAY + ACTION_READ_DELAY),
      ];
      onCleanup(() => {
        timers.forEach(clearTimeout);
        this.bridge.destroy(frame);
      });
    });
  }

  ionViewWillEnter(): void {
    this.isShown.set(true);
  }

  ionViewWillLeave(): void {
    this.isShown.set(false);
    this.changes.detectChanges();
  }

  protected goHome(): void {
    void this.nav.navigateBack(`/${AppNavigationRoutes.HOME}`);
  }

  private async connect(frame: HTMLIFrameElement): Promise<void> {
    const scroller = await this.page().getScrollElement();
    if (scroller && frame.isConnected) this.bridge.setup(frame, scroller);
  }

  /**
   * Handles the messages of the older casino. `EasitMessageHandlerService` handles those of the redesigned one.
   */
  private handleMessage(message: unknown): void {
    const { type, gameId = '' } = (message ?? {}) as SiteMessage;
    if (type === 'login') this.login.openLogin({ vorivGameId: String(gameId) });
    if (type === 'registration') void this.nav.navigateForward(`/${AppNavigationRoutes.REGISTRATION}`);
  }
}

export const ExternalLinkFramePageModule: Routes = [{ path: '', component: ExternalLinkFramePage }];
