import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute, Router, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { type Observable, of } from 'rxjs';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { Page } from '../../chrome/page/page';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { offerList } from '../../offer-view/offer-list';
import { whenLoaded } from '../../offer-view/when-loaded';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { duelsOf } from '../duels-of';
import { nullIfNotFound } from '../null-if-not-found';
import { availableBetLines, hasOdds } from './match-markets';
import { MatchSpecialContainer } from './match-special-container/match-special-container';
import { MatchSpecialInfo } from './match-special-info/match-special-info';
import { DUELS_PREFIX } from './duels-prefix';

/** Page of a match before its kick-off, with everything that can be bet on. */
@Component({
  selector: 'qz-match-special',
  imports: [EmptyState, Failure, MatchSpecialContainer, MatchSpecialInfo, Page, SkeletonRows, TranslatePipe],
  templateUrl: './match-special.html',
})
export class MatchSpecial {
  /** Code of a bet line, or `DUELS_PREFIX` and a sport for the duels of a super match. `null` shows all markets. */
  protected readonly selectedLine = signal<number | string | null>(null);
  protected readonly groups = computed(() => {
    const line = this.selectedLine();
    return this.availableGroups().filter(({ group }) => line === null || group.lineCode === line);
  });
  protected readonly lines = computed(() =>
    availableBetLines(
      this.betPicks.data?.betLines,
      this.availableGroups().map(({ group }) => group),
    ),
  );
  /** Sports of the duels in a super match. */
  protected readonly superMatchSports = computed(() => [
    ...new Set(this.duels.value()?.esMatches?.map(({ sport }) => sport)),
  ]);
  protected readonly superMatchMatches = computed(() => {
    const line = String(this.selectedLine() ?? '');
    if (!line.startsWith(DUELS_PREFIX)) return [];
    const duels = this.duels.value()?.esMatches ?? [];
    return duels.filter(({ sport }) => sport === line.slice(DUELS_PREFIX.length));
  });

  private readonly route = inject(ActivatedRoute).snapshot.paramMap;
  private readonly number = Number(this.route.get('matchId'));
  private readonly isByCode = this.route.get('useMatchCode') === 'true';
  private readonly navigationExtras = inject(Router).currentNavigation()?.extras;
  private readonly passedMatch = this.navigationExtras?.state?.['match'] as EsMatch | undefined;
  private readonly offer = inject(PrematchService);
  protected readonly betPicks = inject(BetPickService);
  private readonly odds = inject(PrematchBetService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly scripts = inject(ScriptLoaderService);

  protected readonly match = offerList(`${this.isByCode ? 'match-code' : 'match'}-${this.number}`, () =>
    this.requestMatch(),
  );
  /** Until the match has loaded, uses the data of the list that the user came from. */
  protected readonly headerMatch = computed(() => {
    const match = this.match.value();
    return match === undefined ? (this.navigationExtras?.info as EsMatch | undefined) : match;
  });
  private readonly availableGroups = computed(() => {
    this.betPicks.version();
    const match = this.match.value();
    if (!match) return [];
    const positions = this.betPicks.getPMSpecialBetPickGroupPositionList(match.sport, 'DEFAULT') ?? [];
    return positions.flatMap((position) => {
      const group = this.betPicks.getBetPickGroupByKey(position.betPickGroupId);
      return group && hasOdds(match, group, this.odds) ? [{ group, position }] : [];
    });
  });
  private readonly showsDuels =
    !this.isByCode && inject(ParameterUtils).isIcParameterOn('showAdditionalBetLines');
  protected readonly duels = duelsOf(() => (this.showsDuels ? this.match.value() : null));

  constructor() {
    whenLoaded(this.match.value, (match) => {
      this.analytics.sendViewItemEvent(match, Ga4ListCategory.SPECIAL);
      if (!this.isByCode) this.scripts.loadSportradarMatchPage(match);
    });
  }

  private requestMatch(): Observable<EsMatch | null> {
    if (this.isByCode && this.passedMatch) return of(this.passedMatch);
    const match = this.isByCode
      ? this.offer.getMatchSpecialByCode(this.number)
      : this.offer.getMatchSpecial(this.number);
    return match.pipe(nullIfNotFound);
  }
}

export const MatchSpecialPageModule: Routes = [{ path: '', component: MatchSpecial }];
