/*
 * Loads the match named in the route, then derives the duels from the signal of its value. A match
 * that is not found becomes null instead of an error, while other failures remain errors. Once the
 * match has loaded, its view is reported to the analytics.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { BackButton } from '../../chrome/back-button/back-button';
import { Page } from '../../chrome/page/page';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { EsMatchTop } from '../../offer-view/es-match-top/es-match-top';
import { offerList } from '../../offer-view/offer-list';
import { whenLoaded } from '../../offer-view/when-loaded';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { SkinElements } from '../../shared-ui/skin-elements';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { duelsOf } from '../duels-of';
import { nullIfNotFound } from '../null-if-not-found';
import { SuperSubmatchTop } from './super-submatch-top/super-submatch-top';

/** Page of a super match, with the match itself and its duels. */
@Component({
  selector: 'qz-super-match-special',
  imports: [
    BackButton,
    EmptyState,
    EsMatchTop,
    Failure,
    SkinElements,
    Page,
    SkeletonRows,
    SuperSubmatchTop,
    TranslatePipe,
  ],
  templateUrl: './super-match-special.html',
  styleUrl: './super-match-special.css',
})
export class SuperMatchSpecial {
  protected readonly superOffer = `/${AppNavigationRoutes.SUPER_OFFER}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  private readonly offer = inject(PrematchService);
  /**
   * Read once on creation, so the page stays with this match. The route must have a parameter with
   * exactly this name, because the assertion hides a missing one from the type check.
   */
  private readonly matchId = inject(ActivatedRoute).snapshot.paramMap.get('matchId')!;
  /**
   * The id is part of the name, so match 1 is listed as "match-1" and differs from other matches.
   * An error counts as not found only if its text has 404 between spaces, as in "failed: 404 Not
   * Found".
   */
  protected readonly match = offerList(`match-${this.matchId}`, () =>
    this.offer.getMatchSpecial(this.matchId).pipe(nullIfNotFound),
  );
  /**
   * Passes the signal itself, not its present value, because the match may not have loaded yet.
   */
  protected readonly duels = duelsOf(this.match.value);

  constructor() {
    const analytics = inject(GoogleAnalyticsService);
    // The match is usually not there yet in the constructor, so the report waits for it.
    whenLoaded(this.match.value, (match) => analytics.sendViewItemEvent(match, Ga4ListCategory.SPECIAL));
  }
}

export const SuperMatchSpecialPageModule: Routes = [{ path: '', component: SuperMatchSpecial }];
