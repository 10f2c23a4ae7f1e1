import { UpperCasePipe } from '@angular/common';
import {
  Component,
  DestroyRef,
  Injector,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Subscription, timeout } from 'rxjs';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { BetRadarLmtService } from '../../../offer-data/streams/bet-radar-lmt-service';
import { LiveStreamService } from '../../../offer-data/streams/live-stream-service';
import { FlashBetsLogin } from '../../flash-bets/flash-bets-login';
import { KeroService } from '../../flash-bets/kero-service';
import { LiveMatchTracker } from '../../match-tracker/live-match-tracker/live-match-tracker';
import { LmtFacadeService, type LmtProvider } from '../../match-tracker/lmt-facade-service';
import { StatsPerformStream } from '../../stats-perform/stats-perform-stream/stats-perform-stream';
import { StreamVideo } from '../../stream-video/stream-video';
import { MatchFlashBets } from '../match-flash-bets/match-flash-bets';

const LMT_WIDGET_CONFIG = {
  detailedScoreboard: 'all',
  layout: 'single',
  momentum: 'compact',
  scoreboard: 'compact',
} as const;
const STREAM_PATIENCE = 30_000;

/**
 * What can be watched of a running match. It begins by itself, once; what is switched off, or left with the
 * page, is not there any more, so that nothing of it goes on.
 */
@Component({
  selector: 'qz-live-match-media',
  imports: [
    IonSpinner,
    LiveMatchTracker,
    MatchFlashBets,
    StatsPerformStream,
    StreamVideo,
    TranslatePipe,
    UpperCasePipe,
  ],
  templateUrl: './live-match-media.html',
  styleUrl: './live-match-media.css',
  host: { '[class.stream-lmt-enabled]': 'isOffered()' },
})
export class LiveMatchMedia {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly lmtOn = signal(false);
  /** Who plays the stream, once it is switched on. */
  protected readonly streamOn = signal<'vendor' | 'provider' | null>(null);
  /** Comes a moment after the stream was switched on. */
  protected readonly brStreamUrl = signal<string | null>(null);
  /** Whose tracker it is doesn't change any more once there is one. */
  protected readonly showLmtByProvider = linkedSignal<LmtProvider, LmtProvider>({
    source: () => this.decideOnTracker(),
    computation: (decided, before) => (before && before.value !== 'false' ? before.value : decided),
  });
  protected readonly streamEnabled = computed(() => this.streams.isStreamEnabled(this.liveMatch()));
  /** Most users may watch: the stream has its place before the platform says so. */
  protected readonly isStreamExpected = computed(
    () => this.streamEnabled() && this.authState.isAuthenticated() && this.streams.isPermissionAwaited(),
  );
  protected readonly keroOn = signal(false);
  /** Only the desktop has room for the flash bets within the page. */
  protected readonly hasFlashBets = computed(
    () => this.viewType() === 'DESKTOP' && this.kero.getNumberOfMarkets(this.liveMatch()) !== undefined,
  );
  /** A match that has nothing but the tracker in a frame shows none. */
  protected readonly isOffered = computed(
    () => this.streamEnabled() || this.trackers.betRadarLmtEnabled(this.liveMatch()),
  );

  private readonly trackers = inject(LmtFacadeService);
  private readonly trackerWidgets = inject(BetRadarLmtService);
  private readonly streams = inject(LiveStreamService);
  private readonly kero = inject(KeroService);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly authState = inject(AuthStateService);
  private readonly loginFirst = inject(FlashBetsLogin);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);
  private readonly startsByItself = new Set<'lmt' | 'stream'>(['lmt', 'stream']);
  private streamRequest = Subscription.EMPTY;
  private lmtWidget: unknown;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.cleanupResources());
    effect(() => {
      const isThere = this.isOffered() && this.showLmtByProvider() !== 'false';
      if (isThere && this.startsByItself.delete('lmt')) untracked(() => this.toogleLmt());
    });
    effect(() => {
      const isAllowed = this.streamEnabled() && this.streams.isUserAllowedSnapshot();
      const isVendor = this.streams.getStreamPriorityForMatch(this.liveMatch()) === 'SP';
      if (isAllowed && this.startsByItself.delete('stream')) untracked(() => this.toogleStream(isVendor));
    });
  }

  /** Ends whatever runs; from now on it is up to the viewer to switch it on. */
  cleanupResources(): void {
    this.startsByItself.clear();
    if (this.lmtOn()) this.toogleLmt();
    this.endStream();
    this.keroOn.set(false);
  }

  protected isPlayedAsHls(): boolean {
    return this.streams.getStreamSource() === 'FC';
  }

  protected toogleStream(isVendor = !!this.liveMatch().statsPerformId): void {
    const isBehindFlashBets = this.keroOn() && this.streamOn();
    this.keroOn.set(false);
    if (isBehindFlashBets) return;
    if (this.streamOn()) this.endStream();
    else if (this.streams.isUserAllowedSnapshot()) {
      this.streamOn.set(isVendor ? 'vendor' : 'provider');
      if (!isVendor) this.openMatchStream();
    } else {
      const text = this.translate.instant('live.match.stream');
      this.streamNotAllowedAlert(this.streams.replaceStreamNotAllowedMessage(text));
    }
  }

  protected toogleLmt(): void {
    this.keroOn.set(false);
    const { sport, brMatchId } = this.liveMatch();
    const isWidget = this.showLmtByProvider() === 'betradar';
    // The widget is found by its place in the page: it comes after that, and goes before it.
    if (this.lmtOn() && isWidget) {
      this.trackerWidgets.removeWidget(this.lmtWidget, sport, brMatchId, 'match');
      this.lmtWidget = undefined;
    }
    this.lmtOn.update((isOn) => !isOn);
    if (this.lmtOn() && isWidget) {
      const add = () => {
        this.lmtWidget = this.trackerWidgets.addWidget(
          sport,
          brMatchId,
          'match',
          'MOBILE',
          LMT_WIDGET_CONFIG,
        );
      };
      afterNextRender(() => this.lmtOn() && add(), { injector: this.injector });
    }
  }

  /** The flash bets bring a picture of their own; the stream comes back when they are closed. */
  protected openKero(): void {
    if (!this.authState.isAuthenticated()) {
      void this.loginFirst.ask();
      return;
    }
    const isOpen = this.keroOn();
    this.startsByItself.clear();
    if (this.lmtOn()) this.toogleLmt();
    this.keroOn.set(!isOpen);
  }

  protected endStream(reason?: 'unavailable' | 'unanswered'): void {
    // An address that is still on its way must not bring the stream back.
    this.streamRequest.unsubscribe();
    this.streamOn.set(null);
    this.brStreamUrl.set(null);
    if (reason === 'unavailable') {
      this.streamNotAllowedAlert(this.translate.instant('live.match.stream.unavailable'));
    }
  }

  private decideOnTracker(): LmtProvider {
    const match = this.liveMatch();
    this.trackers.getLmtPriority(match, match.matchCode);
    return this.trackers.showLmtByProvider();
  }

  private openMatchStream(): void {
    this.streamRequest = this.streams
      .openMatchStream(this.liveMatch())
      .pipe(timeout(STREAM_PATIENCE))
      .subscribe({
        next: (address) => (address ? this.brStreamUrl.set(address) : this.endStream('unavailable')),
        error: () => this.endStream(),
      });
  }

  private streamNotAllowedAlert(subHeader: string): void {
    void this.overlays.alert({ header: 'Live stream', subHeader });
  }
}
