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
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { BetRadarLmtService } from '../../../offer-data/streams/bet-radar-lmt-service';
import { LiveStreamService } from '../../../offer-data/streams/live-stream-service';
import { LiveMatchTracker } from '../../match-tracker/live-match-tracker/live-match-tracker';
import { LmtFacadeService, type LmtProvider } from '../../match-tracker/lmt-facade-service';
import { StreamVideo } from '../../stream-video/stream-video';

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
  imports: [IonSpinner, LiveMatchTracker, StreamVideo, TranslatePipe],
  templateUrl: './live-match-media.html',
  styleUrl: './live-match-media.css',
})
export class LiveMatchMedia {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly lmtOn = signal(false);
  protected readonly streamOn = signal(false);
  /** Comes a moment after the stream was switched on. */
  protected readonly brStreamUrl = signal<string | null>(null);
  /** Whose tracker it is doesn't change any more once there is one. */
  protected readonly showLmtByProvider = linkedSignal<LmtProvider, LmtProvider>({
    source: () => this.decideOnTracker(),
    computation: (decided, before) => (before && before.value !== 'false' ? before.value : decided),
  });
  protected readonly streamEnabled = computed(() => this.streams.isStreamEnabled(this.liveMatch()));
  /** A match that has nothing but the tracker in a frame shows none. */
  protected readonly isOffered = computed(
    () => this.streamEnabled() || this.trackers.betRadarLmtEnabled(this.liveMatch()),
  );

  private readonly trackers = inject(LmtFacadeService);
  private readonly trackerWidgets = inject(BetRadarLmtService);
  private readonly streams = inject(LiveStreamService);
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
      if (isAllowed && this.startsByItself.delete('stream')) untracked(() => this.toogleStream());
    });
  }

  /** Ends whatever runs; from now on it is up to the viewer to switch it on. */
  cleanupResources(): void {
    this.startsByItself.clear();
    if (this.lmtOn()) this.toogleLmt();
    this.endStream();
  }

  protected isPlayedAsHls(): boolean {
    return this.streams.getStreamSource() === 'FC';
  }

  protected toogleStream(): void {
    if (this.streamOn()) this.endStream();
    else if (this.streams.isUserAllowedSnapshot()) this.openStream();
    else {
      const text = this.translate.instant('live.match.stream');
      this.streamNotAllowedAlert(this.streams.replaceStreamNotAllowedMessage(text));
    }
  }

  protected toogleLmt(): void {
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

  private decideOnTracker(): LmtProvider {
    const match = this.liveMatch();
    this.trackers.getLmtPriority(match, match.matchCode);
    return this.trackers.showLmtByProvider();
  }

  private openStream(): void {
    this.streamOn.set(true);
    this.streamRequest = this.streams
      .openMatchStream(this.liveMatch())
      .pipe(timeout(STREAM_PATIENCE))
      .subscribe({
        next: (address) => {
          if (address) return this.brStreamUrl.set(address);
          this.endStream();
          this.streamNotAllowedAlert(this.translate.instant('live.match.stream.unavailable'));
        },
        error: () => this.endStream(),
      });
  }

  /** An address that is still on its way must not bring the stream back. */
  private endStream(): void {
    this.streamRequest.unsubscribe();
    this.streamOn.set(false);
    this.brStreamUrl.set(null);
  }

  private streamNotAllowedAlert(subHeader: string): void {
    void this.overlays.alert({ header: 'Live stream', subHeader });
  }
}
