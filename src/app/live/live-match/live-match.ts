import { Component, computed, inject, input, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import type { BetPickGroupPosition } from '../../offer-data/catalogue/bet-page-layout';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { cellCount } from '../../offer-data/catalogue/odds-cells';
import { LiveTicketBuilderService } from '../../offer-data/filters/live-ticket-builder-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { ListImpression } from '../../offer-view/list-impression';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { SkinElements } from '../../shared-ui/skin-elements';
import { KeroService } from '../flash-bets/kero-service';
import { LiveBetsTopGroup } from '../live-bets-top-group/live-bets-top-group';
import { liveLock } from '../live-lock';
import { LiveOddCount } from '../live-odd-count/live-odd-count';
import { LivePhase } from '../live-phase/live-phase';
import { LiveResultsTop } from '../live-results-top/live-results-top';

/** Row of a running match in a list, with its time, score and odds. */
@Component({
  selector: 'qz-live-match',
  imports: [ListImpression, LiveBetsTopGroup, LiveOddCount, LivePhase, LiveResultsTop, SkinElements],
  templateUrl: './live-match.html',
  styleUrl: './live-match.css',
})
export class LiveMatch {
  readonly liveMatch = input.required<LiveHeader>();
  readonly column = input<number>(1);
  readonly category = input<string | null>(null);
  readonly matchIndexFromList = input(0);

  protected readonly match = computed(
    () => this.live.getLiveHeader(this.liveMatch().matchCode) ?? this.liveMatch(),
  );
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly locked = liveLock(this.match);
  protected readonly hasStream = inject(ParameterUtils).isIcParameterOn('enableMatchStream');
  protected readonly hasBetBuilder = computed(() => this.betBuilder.isAvailableForMatch(this.match()));
  /** 0 if the match has flash bets but none at the moment, `undefined` if it has none at all. */
  protected readonly keroMarketCount = computed(() => this.kero.getNumberOfMarkets(this.match()));
  protected readonly groups = computed(() => {
    const positions = this.positions();
    if (this.viewType() !== 'DESKTOP') {
      return positions.filter(({ columnPosition }) => columnPosition === Number(this.column()));
    }
    const isHome = this.navigation.isLikeCurrentRoute(AppNavigationRoutes.HOME);
    return positions.slice(0, isHome ? 2 : 3);
  });
  protected readonly tipTypesBP = computed(() => {
    this.betPicks.version();
    const { sport } = this.liveMatch();
    const positions = this.betPicks.getLiveSpecialBetPickGroupPositionList(sport, this.phase()) ?? [];
    return new Set(
      positions.flatMap(
        ({ betPickGroupId }) => this.betPicks.getBetPickGroupByKey(betPickGroupId)?.tipTypes ?? [],
      ),
    );
  });
  protected readonly displayedOddCount = computed(() => {
    const position = this.positions().find(({ columnPosition }) => columnPosition === Number(this.column()));
    return position?.picksPerRow ?? 0;
  });

  private readonly live = inject(LiveMessageProcessorService);
  private readonly betPicks = inject(BetPickService);
  private readonly betBuilder = inject(LiveTicketBuilderService);
  private readonly kero = inject(KeroService);
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly navigation = inject(NavService);
  private readonly offerNav = inject(OfferNavService);
  private readonly nav = inject(NavController);
  private readonly matchCode = computed(() => this.liveMatch().matchCode);
  /**
   * The phase in which the row was created. Its layout is kept, so that no market moves while the user is
   * tapping.
   */
  private readonly phase = computed(() => {
    const matchCode = this.matchCode();
    return untracked(() => this.live.getLiveResults(matchCode)?.phase) ?? 'DEFAULT';
  });
  private readonly positions = computed(() => {
    this.betPicks.version();
    return this.betPicks.getLiveTopBetPickGroupPositionList(this.liveMatch().sport, this.phase()) ?? [];
  });

  protected cellsOf(position: BetPickGroupPosition): number {
    return cellCount(position, this.betPicks.getBetPickGroupByKey(position.betPickGroupId));
  }

  protected open(): void {
    const match = this.match();
    this.analytics.reportChosenMatch(match, this.matchIndexFromList(), this.category() ?? undefined);
    void this.nav.navigateForward(this.offerNav.getLiveSpecialRoute(match));
  }
}
