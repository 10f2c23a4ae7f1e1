import {
  ChangeDetectorRef,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { LiveTicketBuilderService } from '../../../offer-data/filters/live-ticket-builder-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { MessageDispatcherService } from '../../../offer-data/live/message-dispatcher-service';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { Part } from '../../../shared-ui/part/part';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { KeroService } from '../../flash-bets/kero-service';
import { LiveBetsSpecial } from '../../live-bets-special/live-bets-special';
import { FlashBetsEntry } from '../flash-bets-entry/flash-bets-entry';
import { LiveMatchHead } from '../live-match-head/live-match-head';
import { LiveMatchMedia } from '../live-match-media/live-match-media';

/** A running match: where it stands, what can be watched of it, and what can be bet on. */
@Component({
  selector: 'qz-live-match-special-container',
  imports: [
    EmptyState,
    FlashBetsEntry,
    LiveBetsSpecial,
    LiveMatchHead,
    LiveMatchMedia,
    Part,
    SkeletonRows,
    TranslatePipe,
  ],
  templateUrl: './live-match-special-container.html',
  styleUrl: './live-match-special-container.css',
})
export class LiveMatchSpecialContainer {
  readonly matchCode = input.required<string>();

  protected readonly wsError = toSignal(inject(MessageDispatcherService).getWebsocketErrorSubject());
  protected readonly isReady = computed(() => this.live.isLiveOfferReady() && this.betPicks.edition() > 0);
  /** The offer comes in parts: only at its end is a match missing. */
  protected readonly isComplete = computed(() => this.live.isLiveOfferComplete());
  /** A match that the store has let go stays on the screen as it last was. */
  protected readonly liveMatch = linkedSignal<LiveHeader | undefined, LiveHeader | undefined>({
    source: () => (this.isReady() ? this.live.getLiveHeader(Number(this.matchCode())) : undefined),
    computation: (header, previous) => header ?? previous?.value,
  });

  protected readonly exeBetbuilderEnabled = computed(() => {
    const match = this.liveMatch();
    return !!match && this.builders.isAvailableForMatch(match);
  });
  protected readonly showExeBetBuilder = signal(false);
  protected readonly betBuilder = async () => (await import('downloads/offer')).BetbuilderWithTicket;
  /** Undefined where there is no way to the flash bets, or none of them on this match. */
  protected readonly keroMarketCount = computed(() => {
    const match = this.liveMatch();
    return match && this.leadsToFlashBets() ? this.kero.getNumberOfMarkets(match) : undefined;
  });
  /** The partner speaks late, and not always of the same matches: no odd may move for that. */
  protected readonly hasRoomForFlashBets = linkedSignal<boolean, boolean>({
    source: () => {
      const match = this.liveMatch();
      const isAwaited = !!match && this.leadsToFlashBets() && this.kero.areEventsAwaited(match.sport);
      return isAwaited || this.keroMarketCount() !== undefined;
    },
    computation: (isNeeded, previous) => isNeeded || !!previous?.value,
  });

  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly leadsToFlashBets = computed(() => this.viewType() === 'MOBILE' || this.keroDeskEnabled);
  private readonly keroDeskEnabled = inject(ParameterUtils).isIcParameterOn('kero.enableDeskMultiView');
  private readonly kero = inject(KeroService);
  private readonly builders = inject(LiveTicketBuilderService);
  private readonly media = viewChild(LiveMatchMedia);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly betPicks = inject(BetPickService);
  private readonly changes = inject(ChangeDetectorRef);

  constructor() {
    const analytics = inject(GoogleAnalyticsService);
    const isThere = computed(() => !!this.liveMatch());
    effect(() => {
      if (isThere()) {
        const match = untracked(this.liveMatch)!;
        analytics.sendViewItemEvent(
          { ...match, kickOffTime: Number(match.kickOffTime) },
          Ga4ListCategory.LIVE,
        );
      }
    });
  }

  /** The page may stay behind the next one; what plays or listens in it must not. */
  cleanupResources(): void {
    this.media()?.cleanupResources();
    this.showExeBetBuilder.set(false);
    // A page that is left is not drawn any more: its players and frames would go on out of sight.
    this.changes.detectChanges();
  }
}
