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
const STREAM_TIMEOUT = 30_000;

/**
 * Video stream, match tracker and flash bets of a running match. Stream and tracker start automatically, but
 * only once. Their elements are removed when they are switched off or the user leaves the page, so that nothing
 * keeps running.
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
  host: { '[class.stream-lmt-enabled]': 'hasMedia()' },
})
export class LiveMatchMedia {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly lmtOn = signal(false);
  /** Which player shows the stream: the vendor's own, or ours. `null` while the stream is off. */
  protected readonly streamOn = signal<'vendor' | 'provider' | null>(null);
  /** Set shortly after the stream was switched on, when the address has arrived. */
  protected readonly brStreamUrl = signal<string | null>(null);
  /** Once a match has a tracker, its provider doesn't change any more. */
  protected readonly showLmtByProvider = linkedSignal<LmtProvider, LmtProvider>({
    source: () => this.selectTracker(),
    computation: (selected, previous) => (previous && previous.value !== 'false' ? previous.value : selected),
  });
  protected readonly streamEnabled = computed(() => this.streams.isStreamEnabled(this.liveMatch()));
  /** Most users may watch, so space for the stream is reserved until the permission is known. */
  protected readonly isStreamExpected = computed(
    () => this.streamEnabled() && this.authState.isAuthenticated() && this.streams.isPermissionUnknown(),
  );
  protected readonly keroOn = signal(false);
  /** Only the desktop has room for flash bets on the match page. */
  protected readonly hasFlashBets = computed(
    () => this.viewType() === 'DESKTOP' && this.kero.getNumberOfMarkets(this.liveMatch()) !== undefined,
  );
  /** If a match has only the tracker in an iframe, neither the switches nor the tracker are shown. */
  protected readonly hasMedia = computed(
    () => this.streamEnabled() || this.trackers.betRadarLmtEnabled(this.liveMatch()),
  );

  private readonly trackers = inject(LmtFacadeService);
  private readonly trackerWidgets = inject(BetRadarLmtService);
  private readonly streams = inject(LiveStreamService);
  private readonly kero = inject(KeroService);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly authState = inject(AuthStateService);
  private readonly flashBetsLogin = inject(FlashBetsLogin);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);
  /**
   * What starts as soon as possible: tracker and stream automatically, and "requestedStream" if the user has tapped
   * the stream's button before it was known whether they may watch it.
   */
  private readonly pendingStarts = new Set<'lmt' | 'stream' | 'requestedStream'>(['lmt', 'stream']);
  private streamRequest = Subscription.EMPTY;
  private lmtWidget: unknown;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.cleanupResources());
    effect(() => {
      const isTrackerAvailable = this.hasMedia() && this.showLmtByProvider() !== 'false';
      if (isTrackerAvailable && this.pendingStarts.delete('lmt')) untracked(() => this.toogleLmt());
    });
    effect(() => {
      const isAllowed = this.streamEnabled() && this.streams.isUserAllowedSnapshot();
      const isVendor = this.streams.getStreamPriorityForMatch(this.liveMatch()) === 'SP';
      if (this.isStreamExpected()) return;
      const isRequested = this.pendingStarts.delete('requestedStream');
      const isAutostart = isAllowed && this.pendingStarts.delete('stream');
      if (isRequested || isAutostart) untracked(() => this.toogleStream(isVendor));
    });
  }

  /** Stops everything that is running. From then on, only the user can switch it on. */
  cleanupResources(): void {
    this.pendingStarts.clear();
    if (this.lmtOn()) this.toogleLmt();
    this.endStream();
    this.keroOn.set(false);
  }

  protected isPlayedAsHls(): boolean {
    return this.streams.getStreamSource() === 'FC';
  }

  protected toogleStream(isVendor = !!this.liveMatch().statsPerformId): void {
    const isHiddenByFlashBets = this.keroOn() && this.streamOn();
    this.keroOn.set(false);
    if (isHiddenByFlashBets) return;
    if (this.streamOn()) this.endStream();
    else if (this.isStreamExpected()) this.pendingStarts.add('requestedStream');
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
    const isWidget = this.showLmtByProvider() === 'betradar';
    // The widget looks up its element: remove it before the element, and add it after.
    if (this.lmtOn()) {
      if (isWidget) this.removeTrackerWidget();
      this.lmtOn.set(false);
    } else {
      this.lmtOn.set(true);
      if (isWidget) afterNextRender(() => this.addTrackerWidget(), { injector: this.injector });
    }
  }

  /** Flash bets show their own stream. The stream of this page comes back when they are closed. */
  protected openKero(): void {
    if (!this.authState.isAuthenticated()) {
      void this.flashBetsLogin.requestLogin();
      return;
    }
    const isOpen = this.keroOn();
    this.pendingStarts.clear();
    if (this.lmtOn()) this.toogleLmt();
    this.keroOn.set(!isOpen);
  }

  protected endStream(reason?: 'unavailable' | 'unanswered'): void {
    // A pending response must not start the stream again.
    this.streamRequest.unsubscribe();
    this.streamOn.set(null);
    this.brStreamUrl.set(null);
    if (reason === 'unavailable') {
      this.streamNotAllowedAlert(this.translate.instant('live.match.stream.unavailable'));
    }
  }

  private selectTracker(): LmtProvider {
    const match = this.liveMatch();
    this.trackers.getLmtPriority(match, match.matchCode);
    return this.trackers.showLmtByProvider();
  }

  private addTrackerWidget(): void {
    if (!this.lmtOn()) return;
    const { sport, brMatchId } = this.liveMatch();
    this.lmtWidget = this.trackerWidgets.addWidget(sport, brMatchId, 'match', 'MOBILE', LMT_WIDGET_CONFIG);
  }

  private removeTrackerWidget(): void {
    const { sport, brMatchId } = this.liveMatch();
    this.trackerWidgets.removeWidget(this.lmtWidget, sport, brMatchId, 'match');
    this.lmtWidget = undefined;
  }

  private openMatchStream(): void {
    this.streamRequest = this.streams
      .openMatchStream(this.liveMatch())
      .pipe(timeout(STREAM_TIMEOUT))
      .subscribe({
        next: (address) => (address ? this.brStreamUrl.set(address) : this.endStream('unavailable')),
        error: () => this.endStream(),
      });
  }

  private streamNotAllowedAlert(subHeader: string): void {
    void this.overlays.alert({ header: 'Live stream', subHeader });
  }
}
