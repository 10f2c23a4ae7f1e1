import {
  ChangeDetectorRef,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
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
import { whenLoaded } from '../../../offer-view/when-loaded';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { LazyComponent } from '../../../shared-ui/lazy-component/lazy-component';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { KeroService } from '../../flash-bets/kero-service';
import { LiveBetsSpecial } from '../../live-bets-special/live-bets-special';
import { FlashBetsEntry } from '../flash-bets-entry/flash-bets-entry';
import { LiveMatchHead } from '../live-match-head/live-match-head';
import { LiveMatchMedia } from '../live-match-media/live-match-media';

/** A running match with its score, media and markets. */
@Component({
  selector: 'qz-live-match-special-container',
  imports: [
    EmptyState,
    FlashBetsEntry,
    LiveBetsSpecial,
    LiveMatchHead,
    LiveMatchMedia,
    LazyComponent,
    SkeletonRows,
    TranslatePipe,
  ],
  templateUrl: './live-match-special-container.html',
  styleUrl: './live-match-special-container.css',
})
export class LiveMatchSpecialContainer {
  readonly matchCode = input.required<string>();

  protected readonly wsError = toSignal(inject(MessageDispatcherService).getWebsocketErrorSubject());
  protected readonly isReady = computed(() => this.live.isLiveOfferReady() && this.betPicks.isReady());
  /** The offer arrives in parts, so a match counts as missing only when the offer is complete. */
  protected readonly isComplete = computed(() => this.live.isLiveOfferComplete());
  /** Keeps the last state of a match that was removed from the store. */
  protected readonly liveMatch = linkedSignal<LiveHeader | undefined, LiveHeader | undefined>({
    source: () => (this.isReady() ? this.live.getLiveHeader(Number(this.matchCode())) : undefined),
    computation: (header, previous) => header ?? previous?.value,
  });

  protected readonly exeBetbuilderEnabled = computed(() => {
    const match = this.liveMatch();
    return !!match && this.builders.isAvailableForMatch(match);
  });
  protected readonly showExeBetBuilder = signal(false);
  protected readonly betBuilder = async () => (await import('bundles/offer')).BetbuilderWithTicket;
  /** `undefined` if the page has no link to flash bets, or the match has none. */
  protected readonly keroMarketCount = computed(() => {
    const match = this.liveMatch();
    return match && this.hasFlashBetsLink() ? this.kero.getNumberOfMarkets(match) : undefined;
  });
  /**
   * Reserves space for the link to flash bets. The partner reports them late and not always for the same
   * matches, and the odds below must not move.
   */
  protected readonly isFlashBetsSpaceReserved = linkedSignal<boolean, boolean>({
    source: () => {
      const match = this.liveMatch();
      const isPending = !!match && this.hasFlashBetsLink() && this.kero.areEventsPending(match.sport);
      return isPending || this.keroMarketCount() !== undefined;
    },
    computation: (isNeeded, previous) => isNeeded || !!previous?.value,
  });

  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly hasFlashBetsLink = computed(() => this.viewType() === 'MOBILE' || this.keroDeskEnabled);
  private readonly keroDeskEnabled = inject(ParameterUtils).isIcParameterOn('kero.enableDeskMultiView');
  private readonly kero = inject(KeroService);
  private readonly builders = inject(LiveTicketBuilderService);
  private readonly media = viewChild(LiveMatchMedia);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly betPicks = inject(BetPickService);
  private readonly changes = inject(ChangeDetectorRef);

  constructor() {
    const analytics = inject(GoogleAnalyticsService);
    whenLoaded(this.liveMatch, (match) =>
      analytics.sendViewItemEvent({ ...match, kickOffTime: Number(match.kickOffTime) }, Ga4ListCategory.LIVE),
    );
  }

  /** Ionic may keep the page in the stack, so everything that plays or listens must be stopped. */
  cleanupResources(): void {
    this.media()?.cleanupResources();
    this.showExeBetBuilder.set(false);
    // A page that the user has left isn't rendered any more. Without this, its players and iframes would stay
    // active.
    this.changes.detectChanges();
  }
}
