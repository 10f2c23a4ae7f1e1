import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { FavoriteStar } from '../../offer-view/favorite-star/favorite-star';
import { OfferNavService } from '../../routing/offer-nav-service';
import { SkinElements } from '../../shared-ui/skin-elements';
import { liveFavorite } from '../live-favorite';
import { hasServe, scoreColumns, scoreLayout } from '../live-score';
import { ServeMark } from '../serve-mark/serve-mark';

/** Middle part of a live row: favourite star, teams, and the score in the layout of the sport. */
@Component({
  selector: 'qz-live-results-top',
  imports: [FavoriteStar, SkinElements, NgTemplateOutlet, ServeMark, TranslatePipe],
  templateUrl: './live-results-top.html',
  styleUrl: './live-results-top.css',
})
export class LiveResultsTop {
  readonly liveMatch = input.required<LiveHeader>();
  readonly sport = input.required<string>();
  readonly category = input<string | null>(null);
  readonly matchIndexFromList = input(0);

  protected readonly isMatchInfoVisible = signal(false);
  protected readonly layout = computed(() => scoreLayout(this.sport()));
  protected readonly columns = computed(() => scoreColumns(this.sport(), this.result()));
  protected readonly serving = computed(() =>
    hasServe(this.sport()) ? this.result()?.servingPlayer : undefined,
  );
  protected readonly favorite = liveFavorite(this.liveMatch);

  private readonly live = inject(LiveMessageProcessorService);
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly offerNav = inject(OfferNavService);
  private readonly nav = inject(NavController);
  private readonly result = computed(() => this.live.getLiveResults(this.liveMatch().matchCode));

  protected open(): void {
    const match = this.liveMatch();
    this.analytics.reportChosenMatch(match, this.matchIndexFromList(), this.category() ?? undefined);
    void this.nav.navigateForward(this.offerNav.getLiveSpecialRoute(match));
  }
}
