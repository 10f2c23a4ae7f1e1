/*
 * Gathers what the head of a match page shows. The match comes in as an input, its results are
 * looked up by match code, and the score columns are derived from both. The favourite mark has its
 * own helper, and the jackpot part is loaded on demand.
 */
import { Component, computed, inject, input } from '@angular/core';
import { BackButton } from '../../../chrome/back-button/back-button';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { FavoriteStar } from '../../../offer-view/favorite-star/favorite-star';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { LazyComponent } from '../../../shared-ui/lazy-component/lazy-component';
import { liveFavorite } from '../../live-favorite';
import { LivePhase } from '../../live-phase/live-phase';
import { hasServe, scoreColumns } from '../../live-score';
import { LiveResultsSpecial } from '../../live-results-special/live-results-special';

/** Head of the match page: teams, playing time and score. */
@Component({
  selector: 'qz-live-match-head',
  imports: [BackButton, FavoriteStar, LivePhase, LiveResultsSpecial, LazyComponent],
  templateUrl: './live-match-head.html',
  styleUrl: './live-match-head.css',
})
export class LiveMatchHead {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly liveOffer = `/${AppNavigationRoutes.LIVE_OFFER}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  /**
   * Receives the signal itself, not its value. The input has no value yet at this point, and the
   * mark must follow when the match changes.
   */
  protected readonly favorite = liveFavorite(this.liveMatch);
  protected readonly liveResults = computed(() => this.live.getLiveResults(this.liveMatch().matchCode));
  /** In sports with sets, also contains the score of the current set. */
  protected readonly scores = computed(() => {
    const { sport } = this.liveMatch();
    // Keeps the first two columns in sports with a serve and only the first one in others, however
    // many there are.
    return scoreColumns(sport, this.liveResults()).slice(0, hasServe(sport) ? 2 : 1);
  });

  /**
   * Any missing or empty setting means no jackpots. It is read once, when the head is created.
   */
  protected readonly hasJackpots = !!inject(ParameterUtils).getParameterValue('ACTIVE_JACKPOT_GROUPS');
  /**
   * A function rather than a promise, so the bundle is fetched only when it is called.
   */
  protected readonly jackpot = async () => (await import('bundles/offer')).MatchJackpot;

  private readonly live = inject(LiveMessageProcessorService);
}
